/*
 * Writes a colour into the shared record, where its other holders see it.
 */
#include "match3/board/elements/element_model.h"

namespace Match3Engine {

void ElementModel::SetColor(int color) {
    m_Data->color = color;
    if (GetElementSubType() == ElementSubType::Item_Normal) m_Data->subId = color;
}

} // namespace Match3Engine
