/*
 * Binds parts to their actor and releases them. The actor pointer is set before OnActorBind and
 * OnComAwake and cleared after OnComDestroy, so these hooks can all use actor().
 */
#include "framework/core/actors/abstract_com.h"

#include <stdexcept>

#include "engine/scene/scene_object.h"
#include "framework/core/actors/abstract_actor.h"

namespace Tovin {

void AbstractCom::AwakeCom(AbstractActor& actor) {
    m_Actor = &actor;
    OnActorBind(actor);
    OnComAwake();
}

void AbstractCom::DestroyCom() {
    OnComDestroy();
    m_Actor = nullptr;
}

AbstractMonoCom::~AbstractMonoCom() {
    // The actor lists raw pointers, so a component freed while still listed must take itself out.
    if (m_ListedBy) m_ListedBy->Unlist(*this);
}

void AbstractMonoCom::AwakeCom(AbstractActor& actor) {
    m_AbstractActor = &actor;
    OnActorBind(actor);
    OnComAwake();
}

void AbstractMonoCom::OnComUpdate(float) { throw std::logic_error("The engine updates " + Describe()); }
void AbstractMonoCom::OnComLateUpdate(float) { throw std::logic_error("The engine updates " + Describe()); }

void AbstractMonoCom::DestroyCom() {
    OnComDestroy();
    m_AbstractActor = nullptr;
    Engine::Destroy(Ref<Component>(this));
}

} // namespace Tovin
