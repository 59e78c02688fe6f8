/*
 * Reads a gesture's node, offset and animation from a sheet entry; starting only looks the node up
 * and logs when it is missing, so nothing is shown.
 */
#include "framework/guide/commands/spine_hand_command.h"

#include "framework/core/log/log.h"

namespace Tovin {

void SpineHandCommand::SetParam(const GuideParams& params) {
    if (params.Count() == 0) return Log::w("GuideHandCommand Init With Invalid Param.");
    m_Finder = params.Finder(0);
    if (params.Count() > 1) m_NeedClose = params.Bool(1);
    m_Offset = params.Vector(2);
    m_MoveToPos = params.Vector(3);
    m_SpineAnimName = params.Text(4);
    m_ShowGuideBtn = params.Bool(5);
}

void SpineHandCommand::OnStart() {
    if (!m_Finder || !m_Finder->FindNode(false)) Log::w("======transform is null=======");
}

} // namespace Tovin
