"""Booster icons, and the bonus pieces that the same objects become on the board. Drawn in a frame of 128 units."""
import math

import icons
import parasol
import pieces
from kit import CORAL, CREAM, HONEY, PIECES, SKY, Picture, deep, lit, outline, pill, rounded, star_path
from lettering import letter

RAINBOW = [PIECES[i] for i in (1, 2, 3, 5, 4)]
NIGHT = "#4a4fb5"


def spark(p, x, y, r):
    p.glow(x, y, r * 1.9, "#ffd84a", 0.9)
    p.path(star_path(x, y, r * 1.25, r * 0.62, 7, 12), "#ff7a2a")
    p.path(star_path(x, y, r * 0.8, r * 0.42, 7, 12), "#fff3a0")


def bomb(p, r=40, colour=NIGHT, band=CORAL):
    """A round firework with a lit fuse at the upper right."""
    k = r / 40
    with p.at(-4, 10, k):
        fuse = "M18-36C22-48 30-54 42-52"
        p.path(fuse, stroke="#6e3426", width=13)
        p.path(fuse, stroke="#f0c58a", width=6)
        with p.at(17, -33, turn=28):
            p.plump(pill(-15, -10, 30, 18, 6), HONEY, 4, 0.6)
        ball = "M0-42C23-42 42-23 42 0C42 23 23 42 0 42C-23 42-42 23-42 0C-42-23-23-42 0-42Z"
        p.plump(ball, colour, 5, 0.6)
        p.path("M-41-1C-24 12 24 12 41-1C42 5 41 10 39 15C22 27-22 27-39 15C-41 10-42 5-41-1Z",
               p.across(lit(band, 0.25), band, deep(band, 0.3)))
        p.path(star_path(2, 17, 13, 7), "#fff2b8", deep(band, 0.5), 3)
        p.shine(-21, -19, 6, 11, 40)
        spark(p, 45, -52, 10)


def small_bomb(p):
    bomb(p)


def big_bomb(p):
    """Bigger, golden and ringed with little rockets' tips, so that it never passes for the small one."""
    for i in range(10):
        a = math.radians(i * 36 + 18)
        x, y = -4 + 45 * math.sin(a), 10 - 45 * math.cos(a)
        with p.at(x, y, turn=i * 36 + 18):
            p.path("M-9 4L0-11L9 4Z", CORAL, "#8a2440", 7)
            p.path("M-9 4L0-11L9 4Z", CORAL, CORAL, 2)
    bomb(p, 41, "#a83fe0", "#ffb31f")


def rocket(p, upright=False):
    """A striped firework with a tip at each end: it leaves along its own line."""
    def turn(points):
        return [(y, x) if upright else (x, y) for x, y in points]
    edge = "#8a2440"
    tips = [turn(((s * 32, -30), (s * 62, 0), (s * 32, 30))) for s in (-1, 1)]
    for tip in tips:
        p.path(rounded(tip, 0.12), edge, edge, 12)
    w, h = (54, 76) if upright else (76, 54)
    p.path(pill(-w / 2, -h / 2, w, h, 14), edge, edge, 11)
    for tip in tips:
        p.path(rounded(tip, 0.12), p.slant("#fff3a0", HONEY, "#f4911e"))
    p.path(pill(-w / 2, -h / 2, w, h, 14), p.down("#ffffff", CREAM))
    for i, colour in enumerate((PIECES[1], PIECES[5], PIECES[1])):
        a = -31 + i * 23
        band = turn(((a, -26.5), (a + 15, -26.5), (a + 15, 26.5), (a, 26.5)))
        p.path("M" + "L".join(f"{x:g} {y:g}" for x, y in band) + "Z", colour)
    p.path(pill(-w / 2, -h / 2, w, h, 14), p.slant(("#ffffff", 0.45), ("#ffffff", 0, 0.4), ("#55104f", 0, 0.55), ("#55104f", 0.35)))
    if upright:
        p.shine(-15, -24, 4, 9, 8)
    else:
        p.shine(-24, -15, 4, 9, 82)


def rainbow_parasol(p, colours=RAINBOW):
    """All five colours under one canopy."""
    if colours is RAINBOW:
        p.glow(0, 0, 62, "#fff3b0", 0.7)
    with p.at(3, 8, turn=14):
        parasol.pole(p, 56, 38, 3.6)
        parasol.underside(p, 53)
        parasol.canopy(p, 54, 52, colours, 4.5, 5)


def power_parasol(p):
    rainbow_parasol(p)
    bolt = "M30 6L8 36H22L14 60L44 26H29L38 6Z"
    p.path(bolt, "#8a3f12", "#8a3f12", 12)
    p.path(bolt, p.down("#fff9c0", "#ffc21f"), "#ffd84a", 2)


def parasol_top(p):
    """The spinning parasol seen from above."""
    edge = "#7a2148"
    p.path(star_path(0, 0, 62, 55, 10), edge, edge, 7)
    for i in range(10):
        a, b = (math.radians(i * 36 + d) for d in (0, 36))
        x0, y0, x1, y1 = 58 * math.sin(a), -58 * math.cos(a), 58 * math.sin(b), -58 * math.cos(b)
        colour = RAINBOW[i % 5]
        p.path(f"M0 0L{x0:.1f} {y0:.1f}Q{(x0 + x1) * 0.56:.1f} {(y0 + y1) * 0.56:.1f} {x1:.1f} {y1:.1f}Z", colour,
               deep(colour, 0.35), 2)
    p.ellipse(0, 0, 58, fill=p.round(0.34, 0.28, 0.6, ("#ffffff", 0.65), ("#ffffff", 0)))
    p.ellipse(0, 0, 10, fill="#ffc933", stroke=edge, width=4)


def glove(p):
    """A gardener's hand that swaps two pieces freely."""
    blue = "#39b4f4"
    for flip, colour in ((False, HONEY), (True, "#5fce3f")):
        with p.at(0, -34, flip=flip):
            p.path("M8 0H34", stroke=outline(colour), width=22)
            p.path("M34-15L54 0L34 15Z", outline(colour), outline(colour), 12)
            p.path("M8 0H36", stroke=colour, width=11)
            p.path("M34-14L54 0L34 14Z", colour, colour, 3)
    hand = ("M-28 24V-2C-28-14-13-14-12-3V-18C-12-30 4-30 4-18V-15C5-26 19-25 19-13V-8C21-17 33-15 33-5V22"
            "C33 38 24 46 22 56H-16C-18 48-24 46-34 32C-46 16-52 10-45 4C-39-1-33 10-28 18Z")
    p.plump(hand, "#ffe9c4", 5, 0.5, "#8a4a2c")
    p.path("M4-14V8M19-8V9M-12-4V10", stroke="#c98d5a", width=4)
    p.plump(pill(-22, 44, 50, 17, 7), blue, 4.5)


def hammer(p):
    with p.at(-4, 6, turn=38):
        p.plump(pill(-9, -22, 18, 80, 8), "#d98d4e", 5, 0.4, "#6e3426")
        p.plump(pill(-45, -54, 90, 46, 15), "#5fc0f2", 5, 0.7)
        p.path("M-29-52H-20V-10H-29ZM20-52H29V-10H20Z", p.down("#fff3b0", HONEY, "#ef931f"))
        p.shine(-3, -44, 9, 3.5, 0)


def shears(p):
    """Garden shears that cut a row and a column at once."""
    for flip in (False, True):
        with p.at(0, 4, flip=flip, turn=0):
            shears_half(p)
    p.ellipse(0, 8, 8, fill=HONEY, stroke="#8a3f12", width=4)


def shears_half(p):
    steel = "#d9e6f4"
    blade = "M-7 4L22-58C30-54 31-44 27-36L7 12Z"
    p.path(blade, "#3d5a8a", "#3d5a8a", 10)
    p.path(blade, p.across("#ffffff", steel, "#9fb6d4"))
    handle = "M-2 4C-12 18-14 24-20 30"
    p.path(handle, stroke=outline(CORAL), width=22)
    p.ellipse(-27, 38, 15, 15, stroke=outline(CORAL), width=21)
    p.ellipse(-27, 38, 15, 15, stroke=CORAL, width=11)
    p.path(handle, stroke=CORAL, width=11)
    p.path("M-39 32C-37 26-31 23-26 23", stroke="#ffc4b8", width=3.5)


def both_ways(p):
    """Two crossed fireworks: one lies, one stands."""
    with p.at(30, -8, 0.8):
        rocket(p, True)
    with p.at(-14, 26, 0.74):
        rocket(p)


def plus_five(p):
    p.plump("M0-48C30-48 50-28 50 2C50 32 30 50 0 50C-30 50-50 32-50 2C-50-28-30-48 0-48Z", "#4fc92f", 5)
    letter(p, "+5", 64, -2, 25, ("#ffffff", "#eaffd0"), outline("#4fc92f"), line=0.08, gap=0.0)


def clock(p):
    for flip in (False, True):
        with p.at(0, 0, flip=flip):
            p.plump("M-50-28C-56-48-34-58-22-48Z", HONEY, 5)
    p.plump("M0-42C28-42 48-22 48 6C48 34 28 54 0 54C-28 54-48 34-48 6C-48-22-28-42 0-42Z", SKY, 5)
    p.ellipse(0, 6, 34, fill=outline(SKY))
    p.ellipse(0, 7, 31, fill=p.down("#ffffff", "#e4f4ff"))
    p.path("M0-14V7L14 16", stroke="#c2304e", width=7)


def rainbow_ball(p):
    p.plump("M0-52C30-52 52-30 52 0C52 30 30 52 0 52C-30 52-52 30-52 0C-52-30-30-52 0-52Z", "#fff4d8", 5, 0.3, "#8a3a6c")
    for i, colour in enumerate(RAINBOW):
        a = math.radians(i * 72 - 90)
        x, y = 28 * math.cos(a), 28 * math.sin(a)
        p.ellipse(x, y, 14.5, fill=outline(colour))
        p.ellipse(x, y, 11.5, fill=p.round(0.35, 0.3, 0.75, lit(colour, 0.5), colour))
    p.path(star_path(0, 1, 15, 8), HONEY, "#a8500e", 3)


def jam(p):
    red = "#f0405c"
    p.plump(pill(-38, -24, 76, 76, 20), red, 5, 0.6)
    p.plump(pill(-30, -2, 60, 36, 8), "#fff4dc", 3.5, 0.2, outline(red))
    with p.at(0, 16, 0.24):
        pieces.strawberry(p)
    p.plump("M-40-30L-46-18C-30-12-20-22-8-14C4-22 16-10 28-18C36-14 42-16 46-18L40-30Z", HONEY, 4.5, 0.4)
    p.plump(pill(-42, -50, 84, 24, 10), HONEY, 5, 0.6)


BOOSTERS = {
    "ExtraMoves": plus_five, "Packages": icons.gift, "Stripes": rocket, "ExtraTime": clock, "Bomb": small_bomb,
    "MulticolorCandy": rainbow_ball, "Hand": glove, "Hammer": hammer, "Marmalade": jam, "Umbrella": rainbow_parasol,
    "PowerUmbrella": power_parasol, "SmallBomb": small_bomb, "Bottle_b": big_bomb, "Scissors": shears,
    "Bottle_s": both_ways,
}
BONUS_PIECES = {
    "Item_HorizontalStriped": rocket, "Item_VerticalStriped": lambda p: rocket(p, True), "Item_SmallBomb": small_bomb,
    "Item_BigBomb": big_bomb, "Item_Umbrella": rainbow_parasol, "Item_Umbrella_Spinning": parasol_top,
}


def draw():
    for folder, drawings in (("UI/BoostItem", BOOSTERS), ("Board", BONUS_PIECES)):
        for name, drawing in drawings.items():
            p = Picture(f"{folder}/{name}", 128, 128, view=(-64, -64, 128, 128))
            with p.at(0, 0, 0.94):
                drawing(p)
            p.save()
    # For cutting on the board: it turns about its middle, and its mirror image closes with it.
    p = Picture("Board/Effect/Shears_Half", 144, 144, view=(-72, -72, 144, 144))
    with p.at(0, -8):
        shears_half(p)
    p.ellipse(0, 0, 8, fill=HONEY, stroke="#8a3f12", width=4)
    p.save()
