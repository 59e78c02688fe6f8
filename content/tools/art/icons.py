"""Icons for currencies, side buttons and settings, each drawn around (0, 0) in a frame of 128 units."""
import math

from kit import CORAL, CREAM, HONEY, LEAF, SKY, Picture, deep, lit, outline, pill, rounded, star_path

GOLD = "#ffc01f"
HEART = "M0 48C-16 38-54 10-54-16C-54-38-38-48-24-48C-12-48-4-41 0-33C4-41 12-48 24-48C38-48 54-38 54-16C54 10 16 38 0 48Z"


def coin(p):
    edge = "#a64d0c"
    p.ellipse(0, 5, 54, fill=edge)
    p.ellipse(0, 0, 54, fill=edge)
    p.ellipse(0, 4, 48, fill="#e07c12")
    p.ellipse(0, -1, 48, fill=p.slant("#fff0a0", GOLD, "#f79a1a"))
    p.ellipse(0, 0, 37, fill="#d9780f")
    p.ellipse(0, 2, 36, fill=p.slant("#f79f1c", "#ffc936"))
    p.path(star_path(0, 5, 29, 15), "#c9650c")
    p.path(star_path(0, 1, 29, 15), p.down("#fffbd0", "#ffdf5c"))
    p.path("M-43-12C-40-27-29-39-14-43", stroke="#ffffff", width=6, opacity=0.9)


def heart(p, colour="#fb3f58"):
    p.plump(HEART, colour, 5)
    p.shine(-32, -24, 7, 12, 38)
    p.shine(-41, -6, 3.5, 5, 10)


def broken_heart(p):
    """An empty heart with a lasting charge: lives that do not run out for a while."""
    heart(p, "#ff7a2f")
    p.ellipse(30, 28, 29, fill=outline(SKY))
    p.ellipse(30, 28, 24, fill=p.down("#ffffff", "#dff4ff"))
    p.path("M30 13V28L40 34", stroke="#2a6fb8", width=7)


def diamond(p):
    blue = "#37c3f7"
    shape = rounded(((-34, -38), (34, -38), (56, -8), (0, 52), (-56, -8)), 0.08)
    p.path(shape, "#1a4f9e", "#1a4f9e", 10)
    p.path(shape, p.slant("#a8f4ff", blue, "#2a84e8"))
    p.path("M-56-8L-34-38L-20-8Z", "#7be3ff")
    p.path("M-34-38L0-38L-20-8Z", "#d8fbff")
    p.path("M0-38L34-38L20-8Z", "#9becff")
    p.path("M0-38L20-8L-20-8Z", "#f4ffff")
    p.path("M34-38L56-8L20-8Z", "#45b9f5")
    p.path("M-20-8L20-8L0 52Z", p.down("#8fe6ff", "#38a6f2"))
    p.path("M20-8L56-8L0 52Z", "#2a86e2")
    p.shine(-33, -22, 3.5, 8, 40)


def cash(p):
    green = "#46c069"
    for turn, x, y in ((-13, -3, -9), (0, 2, 8)):
        with p.at(x, y, turn=turn):
            note = pill(-54, -28, 108, 56, 9)
            p.plump(note, green, 5, 0.5)
            p.path(pill(-45, -20, 90, 40, 6), stroke="#c9f7cf", width=3.5)
            p.ellipse(0, 0, 15, fill="#23854a")
            p.path(star_path(0, 1, 12, 6), "#e6ffd9")


def gear(p):
    steel = "#ffffff"
    edge = "#1c5fa8"
    teeth = []
    for i in range(8):
        for r, a in ((52, -9), (52, 9), (39, 15), (39, 30)):
            t = math.radians(i * 45 + a)
            teeth.append((r * math.sin(t), -r * math.cos(t)))
    d = rounded(teeth, 0.3)
    with p.at(0, 4):
        p.path(d, edge, edge, 10)
    p.path(d, edge, edge, 10)
    p.path(d, p.down(steel, "#d5ecff"))
    p.ellipse(0, 0, 17, fill=edge)
    p.ellipse(0, 1.5, 12, fill="#4db4f5")


def pause(p):
    edge = "#1c5fa8"
    for x in (-22, 22):
        p.path(pill(x - 17, -42, 34, 92, 13), edge)
        p.path(pill(x - 12, -38, 24, 79, 10), p.down("#ffffff", "#d5ecff"))


def calendar(p):
    p.plump(pill(-50, -42, 100, 94, 18), "#fff3dc", 5, 0.3, "#8a3a4c")
    p.path("M-50-10V-24C-50-37-43-42-32-42H32C43-42 50-37 50-24V-10Z", p.down(lit(CORAL, 0.2), CORAL))
    p.path("M-50-10H50", stroke="#8a3a4c", width=4)
    for x in (-24, 24):
        p.path(f"M{x}-52V-32", stroke="#8a3a4c", width=15)
        p.path(f"M{x}-52V-33", stroke="#ffffff", width=7)
    p.path("M-21 19L-5 34L25 4", stroke=outline(LEAF), width=19)
    p.path("M-21 19L-5 34L25 4", stroke="#63d43e", width=10)


def piggy(p):
    pink = "#ff8fb1"
    edge = "#9c2d62"
    p.path("M-27 34V50M25 34V50", stroke=edge, width=27)
    p.path("M-27 34V49M25 34V49", stroke="#ef6d98", width=17)
    p.path("M48 0C60-4 60-16 52-16", stroke=edge, width=12)
    p.path("M48 0C60-4 60-16 52-16", stroke=pink, width=5)
    p.plump("M-2-32C30-34 51-17 50 7C49 31 27 42-2 42C-30 42-52 30-52 5C-52-18-30-31-2-32Z", pink, 5, edge=edge)
    p.plump("M-42-39C-30-41-18-36-13-26L-35-15C-41-22-44-31-42-39Z", pink, 4, edge=edge)
    p.ellipse(-41, 10, 17, 14, edge)
    p.ellipse(-41, 10, 13, 10.5, "#ffb5cb")
    p.ellipse(-45, 10, 2.5, 4, edge)
    p.ellipse(-36, 10, 2.5, 4, edge)
    p.ellipse(-20, -5, 6, 7, "#4a1b3c")
    p.ellipse(-22, -8, 2.4, 2.6, "#ffffff")
    p.ellipse(-13, 12, 6, 4, "#ff6c9a", opacity=0.7)
    p.path("M8-27H28", stroke=edge, width=8)
    with p.at(18, -44, 0.36):
        coin(p)


def shop(p):
    p.plump(pill(-44, -12, 88, 64, 8), "#ffe2ab", 5, 0.3, "#8a4a24")
    p.path(pill(-32, 8, 28, 44, 6), "#b8653a")
    p.path(pill(6, 8, 28, 22, 5), "#5bc4f5", "#8a4a24", 4)
    edge = outline(CORAL)
    p.path("M-44-48H44L57-14V-8H-57V-14Z", edge, edge, 11)
    for i in range(5):
        a, b = -44 + i * 17.6, -57 + i * 22.8
        colour = CREAM if i % 2 else CORAL
        p.path(f"M{a:.1f}-48H{a + 17.6:.1f}L{b + 22.8:.1f}-14V-7C{b + 22.8:.1f} 8 {b:.1f} 8 {b:.1f}-7V-14Z", colour, edge, 2.5)
    p.path("M-43-47H43L46-39H-46Z", "#ffffff", opacity=0.45)


def wallet(p):
    brown = "#b76a3a"
    with p.at(2, -26, 0.72, -8):
        cash(p)
    p.plump(pill(-53, -26, 106, 76, 18), brown, 5, 0.5, "#5b2a1d")
    p.path("M-42-14H40M-42 40H42", stroke="#ffd9a0", width=3, opacity=0.75)
    p.plump(pill(18, -2, 42, 30, 14), lit(brown, 0.15), 4, 0.5, "#5b2a1d")
    p.ellipse(33, 13, 6.5, fill=GOLD, stroke="#8a3f12", width=3)


def camera(p):
    violet = "#8a6cf2"
    p.plump("M-50-22C-50-30-46-34-38-34H-24L-16-46H16L24-34H38C46-34 50-30 50-22V30C50 38 46 42 38 42H-38C-46 42-50 38-50 30Z", violet, 5)
    p.ellipse(0, 5, 27, fill="#ffffff", stroke=outline(violet), width=4)
    p.ellipse(0, 5, 18, fill=p.slant("#8fe8ff", "#2f83e0", "#27307e"))
    p.shine(-6, -2, 4, 7, 40)


def music(p):
    for colour, r, width in (("#1c5fa8", 21, 24), ("#ffffff", 15, 12)):
        p.path("M-18 30V-34L36-44V20", stroke=colour, width=width)
        p.ellipse(-29, 32, r, r * 0.84, colour)
        p.ellipse(25, 22, r, r * 0.84, colour)


def sound(p):
    for colour, width in (("#1c5fa8", 12), ("#ffffff", 0)):
        p.path("M-46-14H-28L-4-36V36L-28 14H-46Z", colour, colour, width + 8)
    for d in ("M16-15C24-6 24 6 16 15", "M31-30C48-12 48 12 31 30"):
        p.path(d, stroke="#1c5fa8", width=21)
        p.path(d, stroke="#ffffff", width=10)


def home(p):
    edge = "#1c5fa8"
    d = "M0-46L50-3H36V42H-36V-3H-50Z"
    p.path(d, edge, edge, 22)
    p.path(d, p.down("#ffffff", "#d5ecff"), "#ffffff", 6)
    p.path(pill(-12, 10, 24, 34, 9), "#2f8fe0")


def back(p):
    edge = "#1c5fa8"
    d = "M10-34L-26 0L10 34M-22 0H40"
    p.path(d, stroke=edge, width=27)
    p.path(d, stroke="#ffffff", width=15)


def film(p):
    """A video to watch for a reward."""
    violet = "#8a55e8"
    p.plump(pill(-54, -40, 108, 80, 16), violet, 5, 0.5)
    p.path("M-16-24L26 0L-16 24Z", "#ffffff", "#ffffff", 9)
    for y in (-27, -9, 9, 27):
        for x in (-43, 43):
            p.path(pill(x - 4, y - 5, 8, 10, 3), "#e6d4ff")


def gift(p):
    p.plump(pill(-42, -10, 84, 62, 10), "#ff6a5c", 5)
    p.plump(pill(-50, -26, 100, 26, 9), "#ff8374", 5)
    p.path("M-9-25H9V51H-9Z", p.down("#ffe27a", "#ffb526"))
    for flip in (False, True):
        with p.at(0, -27, flip=flip):
            p.plump("M0 0C-8-26-38-32-39-14C-39-2-18 2 0 0Z", HONEY, 4, 0.5)
    p.ellipse(0, -28, 9, fill="#ffd44d", stroke="#a8500e", width=4)


ICONS = {
    "UI/BoostItem/Currency_Coin": coin, "UI/BoostItem/Life_HeartAdd": heart, "UI/BoostItem/Life_HeartLost": broken_heart,
    "UI/Icon/Coin": coin, "UI/Icon/Heart": heart, "UI/Icon/Diamond": diamond, "UI/Icon/Cash": cash,
    "UI/Icon/Settings": gear, "UI/Icon/Pause": pause, "UI/Icon/Sign": calendar, "UI/Icon/Piggy": piggy,
    "UI/Icon/Shop": shop, "UI/Icon/Wallet": wallet, "UI/Icon/Photo": camera, "UI/Icon/Music": music,
    "UI/Icon/Sound": sound, "UI/Icon/Home": home, "UI/Icon/Back": back, "UI/Icon/Video": film, "UI/Icon/Gift": gift,
}


def draw():
    for name, drawing in ICONS.items():
        p = Picture(name, 128, 128, view=(-64, -64, 128, 128))
        with p.at(0, 0, 0.94):
            drawing(p)
        p.save()
    for name, drawing in (("Music", music), ("Sound", sound)):
        p = Picture(f"UI/Icon/{name}_Off", 128, 128, view=(-64, -64, 128, 128))
        with p.at(0, 0, 0.94):
            drawing(p)
            p.path("M-44 44L44-44", stroke="#8f1f3c", width=22)
            p.path("M-44 44L44-44", stroke="#ff5a5f", width=12)
        p.save()
