#pragma once

namespace Corvanta::Game {

// What the game around the board tells through the event system. Declared here since the board hears some of
// it. Arguments are noted where there are any.
enum class EventID {
    OnLanguageTableSwitchFinish = 0,
    OnAddCoinNum, // also after coins were spent or reset
    OnAddDiamondNum,
    OnUpdateLoadProgress, // float: 0 to 1; then perhaps true, which says nothing
    OnTimeRefresh,        // every second of real time
    OnShowPopAdUI,        // AdType, as the next two
    OnStartAdEffect,
    OnEndAdEffect,
    OnChangeClothes,
    OnWearInitClothes,
    OnBackBtnRefresh,
    OnEnterTailorPanel,
    OnExitTailorPanel,
    OnStartLevel,
    OnStartLevelWhenLoadingFinished, // the level's loading bar is full
    OnEndLevel,                      // on the way home, before OnEnterMainScene
    OnLevelFailed,
    OnBoostUIRefresh, // boosters were bought
    OnLimitMoved,
    OnBoostPlayingCheck,
    OnLifeRefresh, // lives, or their countdowns, changed
    OnInventoryRefresh,
    OnEnterMainScene,
    OnClosePlayingPanelMask,
    OnSettingPanelOpen,
    OnShopPanelOpen,
    OnLoadScenFinished,
    OnMusiceEnableValueChanged,
    OnGuidePanelOpen, // int: the guide step, as the next two
    GuideDelayStart,
    GuideEventTrigger,
    OnFirstLevelTrigger, // int: 1
    OnUseExplodeAreaTrigger,
    OnTutorialUseSkillFinished,
    OnUsePowerUmbrellaTrigger, // int: 1
    OnUseSmallBombTrigger,
    OnUseBigBombTrigger,
    OnUsePowerUmbrellaItemTrigger,
    OnUseCrossClearTrigger,
    OnClickExplodeAreaTrigger,
    OnClickCrossClearTrigger,
    OnClickFreeMoveTrigger,
    OnUseFreeMoveTrigger,
    OnGuideEnterLevelTrigger,
    OnGuideStartLevelTrigger,
    OnGuideEnterLevel2Trigger,
    OnGuideStartLevel2Trigger,
    OnGuideEnterMapTrigger,
    OnGuideMapRewardTrigger,
    OnGuideRewardEmptyTrigger,
    OnGuideMapBackTrigger,
    OnTutorialManagerFinished,
    OnGameGuideFinished,
    OnGuide_UseExplodeArea,
    OnShowPlayingPanelMask,
    OnHiddlePlayingPanelMask,
    OnGuideEnterDressPanelTrigger,
    OnGuideClickDressBtnTrigger,
    OnGuideDressBtnTrigger,
    OnGuideEnterShoesPanelTrigger,
    OnGuideClickShoesBtnTrigger,
    OnGuideShoesBtnTrigger,
    OnClickEmptyPlaceTrigger,
    OnGuideShowClothesTrigger,
    OnGuideClothesBackBtnTrigger,
    OnGuideMapStoryShowEnterTrigger,
    OnGuideMapStoryShowClickTrigger,
    OnGuideMapStoryShowExitTrigger,
    OnGuideMapStoryShowEnter2Trigger,
    OnGuideMapStoryShowClick2Trigger,
    OnGuideMapStoryShowExit2Trigger,
    OnGuideMapStoryShowExit3Trigger,
    OnGuideEnterClothesShopPanelTrigger,
    OnGuideEnterClothesShopUnderwearTrigger,
    OnGuideEnterClothesShopUnderwearPieceTrigger,
    OnGuideEnterClothesShopPantsTrigger,
    OnGuideEnterClothesShopPantsPieceTrigger,
    OnGuideEnterClothesShopBuyTrigger,
    OnGuideEnterClothesShopBuyImmediatelyTrigger,
    OnGuideExitClothesShopPanelTrigger,
    OnExitArmoirePanel,
    OnEnterArmoirePanel,
    OnSignSuccess,
    OnMapRewardSuccess,
    OnMapItemRewardSuccess,
    OnAddClothes,
    OnRemoveClothes,
    OnArmoireUIRefesh,
    OnMapIDUpdate,    // the current level lies on another map
    OnLevelSuccessed, // the current level is already the next one
    OnTakePhotoCompleted,
    OnShowMapPanelCompleted,
    OnShowStartLevelPanelCompleted,
    OnOpenPlayingPanelSetting,
    OnOpenGameNoLimitPanel,
    OnOpenChooseMaskPanel,
    OnOpenTargetFinishedTipPanel,
    OnOpenPausePanel,
    OnDiamondNumUpdate,
    OnCashNumUpdate,
};

// Why the move counter changed.
enum class AddMoveCountType {
    None,
    Normal, // a move was made
    Buying, // moves were bought
};

// What a cash reward is for.
enum class RewardCashType {
    Level, // a won level
    Box,
};

} // namespace Corvanta::Game
