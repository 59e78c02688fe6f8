#include "match3/board/match_check_mgr.h"

namespace Match3Engine {

void MatchCheckMgr::Init() {}
void MatchCheckMgr::OnUpdate() {}
void MatchCheckMgr::Destroy() {}
float MatchCheckMgr::CheckInterval() const { return m_CheckInterval; }
void MatchCheckMgr::CheckMatch() {}
void MatchCheckMgr::SetUmbrellaCombineData(const Ref<ElementItemController>&,
                                           const Ref<ElementItemController>&, ElementSubType) {}
void MatchCheckMgr::UseUmbrellaCombineData(const Ref<ElementItemController>&) {}

} // namespace Match3Engine
