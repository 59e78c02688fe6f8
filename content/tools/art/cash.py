"""What the screens about play money are made of."""
from kit import CREAM, HONEY, INK, LEAF, SKY, Picture, deep, lit, outline, pill, rounded


def tag():
    """A paper tag on a string: says on every such screen that all of it is a simulation."""
    p = Picture("UI/Cash/Tag", 130, 60, (44, 26, 36, 26))
    edge = outline(SKY)
    shape = "M24 4H112C122 4 126 9 126 18V38C126 47 122 52 112 52H24C20 52 17 51 14 48L3 34C1 31 1 25 3 22L14 8C17 5 20 4 24 4Z"
    with p.at(0, 5):
        p.path(shape, INK, opacity=0.2)
    p.path(shape, edge, edge, 4)
    p.path(shape, p.down("#e2f7ff", "#a9e1ff"))
    p.ellipse(21, 28, 6.5, fill=edge)
    p.ellipse(21, 28.5, 4, fill=CREAM)
    p.save()


def tiers():
    """A sum to save up for: 'On' is the one whose conditions are shown."""
    for name, rim, face in (("Off", "#9fc3d8", ("#ffffff", "#e4f4fb")), ("On", "#4fc92f", (lit("#4fc92f", 0.25), deep("#4fc92f", 0.06)))):
        p = Picture(f"UI/Cash/Tier_{name}", 140, 90, (40, 40, 40, 44))
        p.rect(1, 5, 138, 84, 32, outline(rim) if name == "On" else "#7fa6bd")
        p.rect(1, 0, 138, 84, 32, outline(rim) if name == "On" else rim)
        p.rect(5, 4, 130, 76, 28, p.down(*face))
        if name == "On":
            p.rect(18, 8, 104, 22, 11, p.down(("#ffffff", 0.45), ("#ffffff", 0.08)))
        p.save()


def strip():
    """Hangs from the upper bar of a level."""
    p = Picture("UI/Cash/Strip", 140, 60, (40, 10, 40, 30))
    p.path("M2-20H138V30C138 46 128 56 112 56H28C12 56 2 46 2 30Z", INK, opacity=0.2)
    p.path("M2-20H138V26C138 42 128 52 112 52H28C12 52 2 42 2 26Z", outline("#f08a3c"))
    p.path("M7-20H133V25C133 39 124 47 111 47H29C16 47 7 39 7 25Z", p.down("#ffa548", "#ee7b34"))
    p.path("M13-20H127V24C127 35 120 41 110 41H30C20 41 13 35 13 24Z", p.down("#fffaf0", CREAM))
    p.save()


def flag(p):
    """Levels that were passed."""
    p.path("M-38 50C-30 30 34 30 42 50Z", outline(LEAF), outline(LEAF), 10)
    p.path("M-38 50C-30 30 34 30 42 50Z", p.down(lit(LEAF, 0.3), LEAF))
    p.path("M-20 40V-46", stroke="#7a3d1c", width=17)
    p.path("M-20 40V-46", stroke="#ffe0a0", width=7)
    p.plump("M-14-46C4-56 18-34 46-44C40-32 40-20 46-8C18 2 4-20-14-8Z", "#ff6a5c", 5)


def chest(p):
    brown = "#b76a3a"
    p.plump(pill(-50, -6, 100, 54, 12), brown, 5, 0.5, "#5b2a1d")
    p.plump("M-52-2C-52-36-36-46-20-46H20C36-46 52-36 52-2Z", lit(brown, 0.12), 5, 0.5, "#5b2a1d")
    p.path("M-30-42V46M30-42V46", stroke=HONEY, width=9)
    p.plump(rounded(((-13, -12), (13, -12), (13, 14), (-13, 14)), 0.3), HONEY, 4)
    p.ellipse(0, 0, 4.5, fill="#8a3f12")


def draw():
    tag()
    tiers()
    strip()
    for name, drawing in (("Level", flag), ("Chest", chest)):
        p = Picture(f"UI/Icon/{name}", 128, 128, view=(-64, -64, 128, 128))
        with p.at(0, 0, 0.94):
            drawing(p)
        p.save()
