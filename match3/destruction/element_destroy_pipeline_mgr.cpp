#include "match3/destruction/element_destroy_pipeline_mgr.h"

#include "match3/destruction/element_destroy_handler_base.h"

namespace Match3Engine {

ElementDestroyPipelineMgr::ElementDestroyPipelineMgr() = default;
ElementDestroyPipelineMgr::~ElementDestroyPipelineMgr() = default;

void ElementDestroyPipelineMgr::HandleDestroy(const Squares&, DestroyReason, float, int) {}
ElementDestroyHandlerBase* ElementDestroyPipelineMgr::AllocateHander(DestroyReason) const { return nullptr; }
void ElementDestroyPipelineMgr::RegisterDestroyHandler(DestroyReason,
                                                       std::shared_ptr<ElementDestroyHandlerBase>) {}
void ElementDestroyPipelineMgr::AddToDestroyList(const DestroyItem&) {}
void ElementDestroyPipelineMgr::RemoveLinkSquare(Squares&) {}
void ElementDestroyPipelineMgr::RemoveLinkSquareFromType(Squares&, ElementSubType) {}
void ElementDestroyPipelineMgr::RemovePenContainerColor(const Squares&) {}
bool ElementDestroyPipelineMgr::IsUseSkill(const DestroyItem&) { return false; }
void ElementDestroyPipelineMgr::Init() {}
void ElementDestroyPipelineMgr::OnUpdate() {}

void ElementDestroyHandlerBase::HandleDestroy(const Squares&, DestroyReason, float, int) {}

} // namespace Match3Engine
