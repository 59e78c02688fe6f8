/*
 * Registers the bot's weights as a config asset and looks them up one by one, so the first entry
 * of a type wins.
 */
#include "match3/play/autoplay/auto_play_score.h"

namespace Match3Engine {

static const Engine::RegisterConfigAsset<AutoPlayScoreConfig> registeredAutoPlayScoreConfig;

float AutoPlayScoreConfig::GetScoreValue(AutoPlayScoreType type) const {
    for (const AutoPlayScoreConfigItem& item : scoreConfigList)
        if (item.scoreType == type) return item.scoreValue;
    return 0;
}

} // namespace Match3Engine
