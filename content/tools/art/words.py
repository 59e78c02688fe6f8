"""Captions and titles as pictures. The file name is the language key."""
from kit import Picture
from lettering import letter, word_picture

GREEN, BLUE, ORANGE, RED = "#1d7a35", "#1c5fa8", "#a8500e", "#96263f"

TITLES = {
    "GameStartShowPanel_Title": "Goals", "GameOverNoLimitsPanel_Title": "Out of moves!", "PausePanel_Title": "Paused",
    "BoostBuyPanel_Title": "More boosters", "FillUpLifePanel_Title": "More lives", "SettingPanel_Title": "Settings",
    "GetRewardPanel_Title": "Rewards", "RatePanel_Title": "Having fun?",
}
BUTTON_CAPTIONS = {
    "LevelStartPanel_StartBtName": ("Play", GREEN), "LevelOverPanel_Back": ("Home", BLUE),
    "GameOverNoLimitsPanel_SureName": ("Get more!", ORANGE), "GameOverNoLimitsPanel_CancelName": ("No, thanks", RED),
    "PausePanel_ResumeName": ("Resume", GREEN), "PausePanel_GiveUpName": ("Give up", RED),
    "SettingPanel_LogOut": ("Log out", BLUE),
}
HINTS = {
    "LevelStartPanel_Hint": "Choose boosters", "LevelStartPanel_GameOver_Hint": "So close! Try again",
    "GameSuccessPanel_Hint1": "Tap to go on", "GameSuccessPanel_Hint2": "You got",
    "PlayingPanel_JumpAnimation": "Tap to skip",
}
SIDE_BUTTONS = {"MainGamePanel_Sign": "Daily", "MainGamePanel_Photo": "Photos", "MainGamePanel_Shop": "Shop"}


def draw():
    for name, text in TITLES.items():
        word_picture(name, text, 62, edge=RED, face=("#ffffff", "#ffeebc"))
    for name, (text, edge) in BUTTON_CAPTIONS.items():
        word_picture(name, text, 46, edge=edge, line=0.085)
    for name, text in HINTS.items():
        word_picture(name, text, 40)
    for name, text in SIDE_BUTTONS.items():
        word_picture(name, text, 28, line=0.12)
    word_picture("MainGamePanel_Level", "PLAY", 92, edge=GREEN, line=0.09, gap=0.06)
    # The loading caption jumps letter by letter.
    for i, char in enumerate("Loading...", 1):
        p = Picture(f"UI/Loading/Letter_{i}", 44, 66)
        letter(p, char, 48, 22, 46)
        p.save()
    # One digit a picture, for level numbers.
    for digit in "0123456789":
        p = Picture(f"UI/Common/LevelStartPanel_LevelNum_{digit}", 78, 96)
        letter(p, digit, 84, 39, 77, ("#ffffff", "#ffe27a"))
        p.save()
