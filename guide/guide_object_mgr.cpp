/*
 * Keeps a list of observers that it doesn't own, and passes IsGuideFinish on to GuideMgr.
 */
#include "guide/guide_object_mgr.h"

#include <algorithm>

#include "framework/guide/guide_mgr.h"

namespace Corvanta::Game {

void GuideObjectMgr::AddObserver(IGuideObserver& observer) {
    auto& known = m_GuideStepObservers;
    // Bare pointers: an observer must be removed before it is destroyed.
    if (std::find(known.begin(), known.end(), &observer) == known.end()) known.push_back(&observer);
}

bool GuideObjectMgr::IsGuideFinish(int guide) { return Tovin::GuideMgr::S->IsGuideFinish(guide); }

} // namespace Corvanta::Game
