#pragma once

namespace Match3Engine {

// What happens on the board and in its level, told through the event system. Arguments are noted where there
// are any.
enum class Match3EventID {
    None = 5000,
    OnStartSwitchingItem,
    OnEndSwitchingItem,
    OnItemStartFalling,
    OnStartPlayingClearEffect,
    OnEndPlayingClearEffect,
    OnElementDestroyed,  // sub-type, sub-id, view, element, destroy item
    OnPencilCollected,   // 113, 1, view, piece, colour
    OnGoldfishCollected, // 114, 1, view, piece
    OnManualDestroyElement,
    OnLevelStart,
    OnLevelPrewin,
    OnLevelSuccess,
    OnLevelFailed,
    OnLevelPreparing,
    OnLevelPreparingFinished,
    OnAllTargetFinished,
    OnShowTargetFinishedPanel,
    OnTargetCountChanged, // sub-type
    OnMoveCountChanged,   // AddMoveCountType
    OnSkillUsed,          // BoostType
    OnItemCleared,
    OnClearOneRoundEnd,
    OnShowClickToJumpBtn,
    OnTouchEmptyPlace, // position on the screen
    OnMatch3TutorialManagerFinished,
    OnDoubleClickItem,
    OnMoveItem,
    OnClickItem,
    OnGameStartShowPanelHiddle,
    OnRegenStateFinished,
    OnClearAllStart,
    OnClearAllEnd,
    OnMonkeyMissileStart,
    OnMonkeyMissileEnd,
    OnAllMonkeyMissileReached,
    OnLaunchUmbrellaStart,
    OnLaunchUmbrellaEnd,
    OnVendingMachineStartSpawnDrinks,
    OnVendingMachineEndSpawnDrinks,
    OnItemMoveToTargetUIPosFinished, // sub-type, sub-id
    OnSpawnBonusTrailEffect,
    OnItemEffectMoveToPowerUmbrellaFinished,
    OnShakeSquares,  // centre, cells
    OnSelectSkill,   // BoostType, picture of the prop
    OnDeselectSkill, // BoostType, where another one was selected instead
    OnFallBlocked,
    OnFirstMove,
    OnSetItemNextType, // sub-type, sub-id, view, piece
    OnElementSpawned,  // element
    OnStartUseCrossClearEffect,
    OnEndUseCrossClearEffect,
    OnRefreshAutoPlayScore,
};

} // namespace Match3Engine
