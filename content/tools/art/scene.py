"""The grove: layers of the home screen, the loading picture, and the logo.

Every layer is drawn in one landscape of 1080 x 1800 units around the 750 x 1334 of the reference screen, then cut to
the band that it fills. README.md lists where each band goes.
"""
import random

import monkey
import parasol
import pieces
from kit import HONEY, PIECES, Picture, deep, lit, outline, pill
from lettering import letter

WIDE, TALL = 1080, 1800
SHADE = "#14603f"  # what shadows turn grass into


def layer(name, top=0, bottom=TALL):
    return Picture(name, WIDE, bottom - top, view=(0, top, WIDE, bottom - top))


def cloud(p, x, y, scale, shade="#a8dcf8"):
    """Puffs in shade first, then the same puffs in light, moved towards the sun."""
    puffs = ((-92, 8, 40), (-48, -18, 54), (14, -36, 66), (72, -6, 50), (112, 14, 32))
    with p.at(x, y, scale):
        p.path(pill(-134, 2, 282, 50, 25), shade)
        for cx, cy, r in puffs:
            p.ellipse(cx, cy, r, fill=shade)
        p.path(pill(-130, 0, 262, 38, 19), "#f2fbff")
        for cx, cy, r in puffs:
            p.ellipse(cx - 3, cy - 5, r - 5, fill=p.down("#ffffff", "#f2fbff"))


def sky(p, left=0, right=WIDE):
    p.rect(left, 0, right - left, TALL, 0, p.down("#1f97ec", ("#45bcf7", 1, 0.25), ("#94e2fb", 1, 0.46), ("#fdf2cf", 1, 0.6),
                                       ("#fdf2cf", 1)))
    for lean, reach in ((-0.2, 1), (0.25, 0.9), (0.7, 1), (1.25, 0.85), (2.0, 1)):
        x, y = 250 + 1500 * lean, 420 + 1300
        p.path(f"M250 420L{x - 110:.0f} {y}L{x + 110:.0f} {y}Z", p.down(("#ffffff", 0.2 * reach), ("#ffffff", 0)))
    p.glow(250, 420, 620, "#eafcff", 0.75)
    p.glow(250, 420, 240, "#fffbe0", 1)


def round_tree(p, x, y, scale, leaf, fruit=None, seed=1):
    """A plump orchard tree; the ground is at y."""
    rng = random.Random(seed)
    edge = deep(leaf, 0.55)
    crown = ((-46, -118, 48), (44, -122, 50), (0, -160, 58), (-30, -88, 40), (34, -86, 42))
    with p.at(x, y, scale):
        p.shadow(8, 0, 96, 19, 0.75, SHADE)
        p.path("M-15 4C-8-20-10-50-14-80H14C10-50 8-20 16 4Z", "#a8623a", "#5e2d22", 7)
        p.path("M-5-6C-1-30-3-50-5-72", stroke="#d08f55", width=6)
        for cx, cy, r in crown:
            p.ellipse(cx, cy, r + 6, fill=edge)
        for cx, cy, r in crown:
            p.ellipse(cx, cy, r, fill=deep(leaf, 0.22))
        for cx, cy, r in crown:
            p.ellipse(cx - 4, cy - 6, r - 7, fill=p.round(0.36, 0.28, 0.7, lit(leaf, 0.42), leaf, (leaf, 0)))
        if fruit:
            for cx, cy in ((-56, -116), (-14, -150), (38, -172), (58, -112), (4, -98), (-30, -186)):
                cx, cy = cx + rng.uniform(-5, 5), cy + rng.uniform(-4, 4)
                p.ellipse(cx, cy, 13.5, fill=outline(fruit))
                p.ellipse(cx, cy, 10, fill=p.round(0.35, 0.3, 0.75, lit(fruit, 0.5), fruit, deep(fruit, 0.2)))


def far_hills(p):
    """Far islands in the haze, a bay, and the orchard hills behind the grove."""
    p.path("M0 900C70 840 150 812 230 826C300 838 340 850 400 812C470 768 560 770 630 812C690 848 740 838 800 816C890 784 1000 812 1080 868V1000H0Z",
           p.down("#9fd8ee", "#c9eee6"))
    p.path("M0 890C110 862 200 858 300 882C400 906 470 908 560 888C700 858 880 852 1080 905V1000H0Z", p.down("#7fd0cf", "#b6ead2"))
    p.rect(0, 935, WIDE, 130, 0, p.down("#7fdcf4", "#35b4e6"))
    for x, y, w in ((300, 950, 90), (480, 962, 150), (690, 951, 80), (560, 985, 90), (380, 990, 60), (760, 978, 120)):
        p.rect(x, y, w, 5, 2.5, "#ffffff", opacity=0.75)
    p.path("M0 900C140 850 300 900 470 1060H0Z", p.down("#8fe08a", "#4fbf6f"))
    p.path("M1080 880C930 840 770 900 620 1060H1080Z", p.down("#9be68b", "#55c56d"))
    for x, y, s, c in ((40, 925, 0.5, "#4cc46a"), (150, 910, 0.56, "#5fd067"), (250, 935, 0.46, "#45bd6c"),
                       (1040, 905, 0.52, "#4cc46a"), (930, 895, 0.58, "#63d268"), (830, 930, 0.46, "#46bf6a")):
        with p.at(x, y, s):
            p.ellipse(0, -34, 60, fill=deep(c, 0.25))
            p.ellipse(-5, -42, 52, fill=p.round(0.35, 0.3, 0.75, lit(c, 0.5), c))


def hills(p):
    far_hills(p)
    with p.at(650, 952, 0.8):
        p.path("M-30 0H30L20 16H-20Z", "#c65a3a")
        p.path("M0-6V-62C24-52 34-28 32-6Z", "#ffffff")
        p.path("M-5-6V-50C-20-40-26-22-25-6Z", "#ffd1c4")


def tuft(p, x, y, scale, colour="#3fae4e"):
    with p.at(x, y, scale):
        p.path("M-20 0C-24-14-22-22-28-30C-14-24-12-14-10-4C-10-20-6-32 2-42C4-28 4-16 4-4C8-16 14-24 26-28C18-18 20-10 18 0Z",
               colour)


def flower(p, x, y, scale, petal, heart="#ffd23c"):
    with p.at(x, y, scale):
        p.path("M0 0C2 12 0 22 0 32", stroke="#2f9a4a", width=5)
        for dx, dy in ((0, -10), (9.5, -3), (6, 8), (-6, 8), (-9.5, -3)):
            p.ellipse(dx, dy, 8.5, fill=deep(petal, 0.18))
            p.ellipse(dx - 0.8, dy - 1.2, 7.4, fill=petal)
        p.ellipse(0, 0, 6, fill=heart)


def basket(p):
    """A picnic basket with the five pieces of the board."""
    harvest(p)
    wickerwork(p)


def harvest(p):
    for colour, x, y, turn in ((4, -48, -44, -18), (1, 4, -56, 6), (2, 52, -46, 18)):
        with p.at(x, y, 0.62, turn):
            pieces.DRAWINGS[colour](p)
    for colour, x, y, turn in ((3, -24, -26, -10), (5, 30, -24, 12)):
        with p.at(x, y, 0.52, turn):
            pieces.DRAWINGS[colour](p)


def wickerwork(p):
    straw = "#e9a552"
    p.plump("M-82-14H82L66 44C64 52 58 56 50 56H-50C-58 56-64 52-66 44Z", straw, 5, 0.4, "#7a3b1e")
    for i in range(-3, 4):
        p.path(f"M{i * 22} 0L{i * 18} 52", stroke="#b56a2c", width=5, opacity=0.6)
    for y in (14, 32):
        p.path(f"M{-76 + y * 0.3:.0f} {y}H{76 - y * 0.3:.0f}", stroke="#ffd490", width=5, opacity=0.8)
    p.plump(pill(-90, -20, 180, 22, 11), lit(straw, 0.15), 5, 0.4, "#7a3b1e")


def knoll(p):
    p.path("M0 1080C200 1010 360 985 540 985C720 985 880 1010 1080 1080V1900H0Z", "#2e9c57")
    grass(p)


def grass(p):
    p.path("M0 1092C200 1022 360 997 540 997C720 997 880 1022 1080 1092V1900H0Z",
           p.down("#a6ea55", ("#72d548", 1, 0.22), ("#43b653", 1, 0.55), ("#2f9a58", 1)))


def meadow(p):
    """The knoll on which the grove stands, with the path that leads to the play button."""
    knoll(p)
    p.path("M470 1168C560 1180 640 1220 620 1290C600 1360 430 1400 420 1500C410 1600 470 1700 520 1800L560 1900H850L800 1800C740 1690 640 1600 660 1500C680 1420 800 1370 790 1270C780 1190 640 1150 540 1150Z",
           "#d99c58", opacity=0.9)
    p.path("M486 1166C570 1176 656 1216 640 1290C622 1366 448 1404 438 1500C430 1600 486 1700 536 1800L576 1900H834L784 1800C722 1690 624 1600 644 1500C662 1414 780 1364 772 1272C764 1196 640 1154 545 1152Z",
           p.down("#ffeab0", "#f6cf88"))
    for x, y, rx in ((690, 1280, 26), (560, 1390, 30), (500, 1470, 22), (590, 1530, 30), (560, 1620, 24), (690, 1690, 30)):
        p.ellipse(x, y + 4, rx, rx * 0.42, "#d9a562")
        p.ellipse(x, y, rx, rx * 0.42, "#fff6d8")


def grove_trees(p):
    round_tree(p, 225, 1105, 1.28, "#4fc44a", PIECES[1], 1)
    round_tree(p, 868, 1100, 1.36, "#5acb45", "#ffb31f", 2)
    round_tree(p, 85, 1190, 1.5, "#37b35c", PIECES[4], 3)
    round_tree(p, 1015, 1200, 1.55, "#3ab75a", PIECES[1], 4)


def picket(p, x, y):
    with p.at(x, y):
        p.path("M-10 22V-28L0-40L10-28V22Z", "#ffffff", "#7b8fb0", 4)


def fence(p, x, y):
    for rail in (y - 16, y + 4):
        p.path(f"M{x - 16} {rail}H{x + 268}", stroke="#7b8fb0", width=12)
        p.path(f"M{x - 16} {rail}H{x + 268}", stroke="#ffffff", width=5)
    for i in range(7):
        picket(p, x + i * 42, y)


def grove(p, has_friends=True):
    """The home screen draws monkey and basket itself, as they move."""
    meadow(p)
    grove_trees(p)
    for i, x in enumerate((330, 372, 414)):
        picket(p, x, 1098 - i * 7)
    # The parasol, planted at a slant, and the blanket in its shade.
    p.shadow(585, 1176, 290, 66, 0.9, SHADE)
    p.path("M396 1148L690 1128L764 1196L440 1222Z", "#b93c4e", "#b93c4e", 12)
    p.path("M396 1142L690 1122L764 1190L440 1216Z", "#fff6e2", "#fff6e2", 8)
    for i in range(4):
        a, b = 0.06 + i * 0.25, 0.18 + i * 0.25
        top = [(396 + 294 * t, 1142 - 20 * t) for t in (a, b)]
        low = [(440 + 324 * t, 1216 - 26 * t) for t in (b, a)]
        p.path("M" + "L".join(f"{x:.0f} {y:.0f}" for x, y in top + low) + "Z", "#ff8a78")
    with p.at(560, 905, turn=-7):
        parasol.pole(p, 250, 262, 6, hook=False)
        parasol.underside(p, 258)
        parasol.canopy(p, 262, 208, line=7)
    if has_friends:
        with p.at(496, 1035, 0.94):
            monkey.sitting(p, "#8a3a3a")
        with p.at(664, 1136, 0.92):
            basket(p)
    for x, y, s in ((150, 1290, 1.2), (280, 1240, 0.9), (880, 1290, 1.2), (960, 1370, 1.4), (330, 1400, 1.2), (220, 1500, 1.4),
                    (840, 1470, 1.3), (760, 1580, 1.3), (360, 1610, 1.4)):
        tuft(p, x, y, s)
    for x, y, s, c in ((200, 1262, 1.1, "#ffffff"), (246, 1284, 0.9, "#ff9ec2"), (905, 1250, 1.1, "#ffffff"), (846, 1240, 0.9, "#ffb5d0"),
                       (300, 1350, 1.2, "#fff0a8"), (935, 1440, 1.3, "#ffffff"), (250, 1440, 1.3, "#ff9ec2"),
                       (820, 1380, 1.1, "#d9a8ff"), (880, 1560, 1.5, "#ff9ec2"), (190, 1580, 1.5, "#ffffff")):
        flower(p, x, y, s, c)


def leaf(p, x, y, length, turn, colour):
    with p.at(x, y, length / 100, turn):
        p.path("M0 0C-34-26-32-74 0-104C32-74 34-26 0 0Z", p.down(lit(colour, 0.25), colour, deep(colour, 0.3)),
               deep(colour, 0.5), 4)
        p.path("M0-8V-88", stroke=lit(colour, 0.45), width=3.5, opacity=0.6)


def bush(name, blooms, flip):
    """Big leaves close to the eye, for a lower corner of the screen."""
    p = Picture(name, 440, 420, view=(-380 if flip else -60, 0, 440, 420))
    with p.at(flip=flip):
        for x, y, length, turn, colour in (
                (30, 425, 330, 4, "#1c8a5a"), (120, 435, 290, 26, "#20945a"), (200, 440, 220, 48, "#1c8a5a"),
                (-10, 400, 260, 24, "#27a35a"), (70, 430, 240, 16, "#35b85a"), (150, 440, 190, 36, "#43c456"),
                (230, 450, 140, 52, "#35b85a"), (0, 430, 200, 36, "#4fcf55")):
            leaf(p, x, y, length, turn, colour)
        for (x, y, size), petal in zip(((120, 262, 2.3), (206, 330, 2.0), (52, 330, 2.2)), blooms):
            flower(p, x, y, size, petal, "#ffb02e" if petal == "#ffe07a" else "#ffd23c")
    p.save()


def branch(name, fruit, flip):
    """A twig with fruit that hangs in from an upper corner."""
    p = Picture(name, 330, 330, view=(-330 if flip else 0, 0, 330, 330))
    with p.at(0, -70, flip=flip):
        p.path("M-20 100C60 100 140 130 220 200", stroke="#6a3424", width=26)
        p.path("M-20 98C60 98 140 128 220 198", stroke="#b5703f", width=14)
        for x, y, length, turn, colour in (
                (40, 105, 150, 160, "#1f9158"), (110, 120, 140, 150, "#279d58"), (190, 180, 130, 118, "#1f9158"),
                (10, 100, 160, 196, "#2daa58"), (80, 110, 130, 196, "#3fbf55"), (210, 195, 120, 146, "#3fbf55"),
                (150, 150, 110, 80, "#2daa58"), (215, 196, 100, 184, "#52cf53")):
            leaf(p, x, y, length, turn, colour)
        with p.at(146, 268, 0.82, 8):
            pieces.DRAWINGS[fruit](p)
    p.save()


def logo(name):
    p = Picture(name, 640, 470, view=(-320, -242, 640, 470))
    p.glow(0, 10, 300, "#ffffff", 0.45, 200)
    with p.at(0, -30, turn=-5):
        parasol.pole(p, 180, 60, 8, hook=False)
        parasol.underside(p, 196)
        parasol.canopy(p, 200, 160, line=8)
    for colour, x, y, scale, turn in ((1, -226, -28, 0.86, -16), (2, 228, -30, 0.9, 14), (4, -168, -80, 0.6, -10),
                                      (5, 172, -86, 0.62, 12)):
        with p.at(x, y, scale, turn):
            pieces.DRAWINGS[colour](p)
    # A leaf-green plank holds the second word.
    green = "#3fb93a"
    for flip in (False, True):
        with p.at(0, 0, flip=flip):
            leaf(p, 128, 168, 100, 82, "#35b457")
            leaf(p, 126, 182, 74, 112, "#52cf53")
    p.path(pill(-150, 120, 300, 88, 40), outline(green), outline(green), 14)
    p.path(pill(-150, 120, 300, 84, 40), p.down(lit(green, 0.4), green, deep(green, 0.1)))
    letter(p, "PARASOL", 126, 0, 106, ("#ffffff", "#fff4b0", "#ffc52e"), line=0.095, gap=0.02, bow=9)
    letter(p, "GROVE", 78, 0, 188, ("#ffffff", "#f0ffd8"), outline(green), line=0.08, gap=0.07)
    p.save()


def loading():
    """One full picture: the same bay in the first light, wide open for logo, friends and bar."""
    p = layer("UI/Loading/Background")
    sky(p)
    for x, y, s in ((170, 640, 1.0), (900, 560, 1.15)):
        cloud(p, x, y, s)
    with p.at(0, 40):
        hills(p)
        meadow(p)
        round_tree(p, 205, 1120, 1.35, "#4fc44a", PIECES[1], 5)
        round_tree(p, 880, 1115, 1.4, "#5acb45", "#ffb31f", 6)
        round_tree(p, 60, 1210, 1.6, "#37b35c", PIECES[4], 7)
        round_tree(p, 1030, 1215, 1.6, "#3ab75a", PIECES[1], 8)
        for x, y, s, c in ((220, 1290, 1.2, "#ffffff"), (290, 1340, 1.1, "#ff9ec2"), (880, 1290, 1.2, "#fff0a8"),
                           (830, 1370, 1.2, "#ffffff"), (240, 1450, 1.4, "#d9a8ff"), (850, 1500, 1.4, "#ff9ec2")):
            flower(p, x, y, s, c)
    p.save()
    p = Picture("UI/Loading/Friends", 520, 300, view=(-260, -120, 520, 300))
    p.shadow(0, 150, 250, 28, 0.7, SHADE)
    with p.at(96, 78, 1.3):
        basket(p)
    with p.at(-104, -8, 1.02):
        monkey.sitting(p)
    p.save()


def beside():
    """The land to both sides of the game, for windows wider than it. Side by side, with 750 units for the game between
    them, they carry on what the home screen shows on a screen of 750 x 1000."""
    side, middle, height = 825, 750, 1000
    left, right = -660, WIDE + 660  # in the landscape's own units
    for name, view in (("Left", 0), ("Right", side + middle)):
        p = Picture(f"UI/Home/Beside_{name}", side, height, view=(view, 0, side, height))
        with p.at(-left, -400):
            sky(p, left, right)
            for x, y, s in ((-60, 560, 1.25), (-420, 700, 0.9), (1190, 690, 1.1), (1520, 540, 1.3)):
                cloud(p, x, y, s)
        is_left = name == "Left"
        # The landscape, mirrored at its edge. The grass once more, as a dark line would show between the two.
        for draw, y in ((far_hills, -523.5), (knoll, -533.5), (grass, -533.5)):
            for x, flip in ((4 - left if is_left else 2 * WIDE - left - 4, True), (-left, False)):
                with p.at(x, y, flip=flip):
                    draw(p)
        with p.at(-left, -533.5):
            (orchard_left if is_left else orchard_right)(p)
        p.save()
    # A rim keeps the two apart, as the game has its own weather.
    p = Picture("UI/Home/Beside_Rim", 90, height)
    p.rect(0, 0, 78, height, 0, p.across((SHADE, 0), (SHADE, 0.18), (SHADE, 0.6)))
    p.rect(74, 0, 16, height, 0, "#c26d21")
    p.rect(77, 0, 11, height, 0, p.across("#fff2a8", HONEY, "#f08a1c"))
    p.save()


def orchard_left(p):
    for x, y, s, green, fruit in ((-545, 1098, 1.2, "#5acb45", PIECES[1]), (-262, 1104, 1.2, "#4fc44a", "#ffb31f"),
                                  (-90, 1150, 1.35, "#5acb45", PIECES[1]), (-410, 1190, 1.55, "#37b35c", PIECES[4]),
                                  (-640, 1215, 1.5, "#3ab75a", "#ffb31f")):
        round_tree(p, x, y, s, green, fruit, x)
    grove_trees(p)
    fence(p, -640, 1262)
    with p.at(-110, 1392, 1.5):
        p.shadow(0, 54, 150, 20, 0.75, SHADE)
        basket(p)
    for x, y, s in ((-280, 1290, 1.2), (-340, 1330, 1.2), (-480, 1420, 1.5), (40, 1480, 1.5), (-590, 1350, 1.2)):
        tuft(p, x, y, s)
    for x, y, s, c in ((70, 1322, 1.2, "#ffffff"), (-290, 1478, 1.5, "#ff9ec2"), (-380, 1400, 1.4, "#ffffff"),
                       (-430, 1310, 1.1, "#fff0a8"), (-540, 1460, 1.6, "#d9a8ff"), (-620, 1420, 1.4, "#ff9ec2")):
        flower(p, x, y, s, c)


def orchard_right(p):
    for x, y, s, green, fruit in ((1340, 1104, 1.2, "#5acb45", PIECES[1]), (1622, 1098, 1.2, "#4fc44a", PIECES[4]),
                                  (1180, 1152, 1.35, "#4fc44a", PIECES[4]), (1488, 1192, 1.55, "#3ab75a", "#ffb31f"),
                                  (1720, 1215, 1.5, "#37b35c", PIECES[1])):
        round_tree(p, x, y, s, green, fruit, x)
    grove_trees(p)
    fence(p, 1440, 1262)
    p.shadow(1196, 1396, 210, 34, 0.9, SHADE)
    with p.at(1160, 1186, 0.8, turn=-7):
        parasol.pole(p, 250, 262, 6, hook=False)
        parasol.underside(p, 258)
        parasol.canopy(p, 262, 208, line=7)
    for x, y, s in ((1030, 1340, 1.3), (1290, 1450, 1.5), (1430, 1340, 1.2), (1580, 1430, 1.5), (1690, 1340, 1.2)):
        tuft(p, x, y, s)
    for x, y, s, c in ((1090, 1390, 1.4, "#fff0a8"), (1010, 1450, 1.5, "#ff9ec2"), (1350, 1400, 1.4, "#ffffff"),
                       (1480, 1470, 1.6, "#ff9ec2"), (1530, 1320, 1.1, "#d9a8ff"), (1650, 1460, 1.6, "#ffffff")):
        flower(p, x, y, s, c)


def friends():
    """Monkey and basket by themselves, in the sizes that they have in the grove. The fruit are pieces of the board."""
    p = Picture("UI/Home/Monkey", 212, 236)
    with p.at(92, 76, 0.94):
        monkey.sitting(p, "#8a3a3a")
    p.save()
    p = Picture("UI/Home/Monkey_Blink", 60, 32)
    with p.at(30, 16, 0.94 * 1.08):
        monkey.eyelids(p)
    p.save()
    p = Picture("UI/Home/Basket", 180, 84)
    with p.at(90, 24, 0.92):
        wickerwork(p)
    p.save()


def draw():
    p = layer("UI/Home/Sky")
    sky(p)
    p.save()
    for i, (w, h, scale) in enumerate(((330, 190, 1.1), (220, 130, 0.72)), 1):
        p = Picture(f"UI/Home/Cloud_{i}", w, h)
        cloud(p, w * 0.48, h * 0.66, scale)
        p.save()
    p = layer("UI/Home/Hills", 740, 1080)
    hills(p)
    p.save()
    p = layer("UI/Home/Grove", 640, 1900)
    grove(p, has_friends=False)
    p.save()
    friends()
    bush("UI/Home/Bush_Left", ("#ff8fbc", "#ffffff", "#ffe07a"), False)
    bush("UI/Home/Bush_Right", ("#ffffff", "#ffe07a", "#d9a8ff"), True)
    branch("UI/Home/Branch_Left", 1, False)
    branch("UI/Home/Branch_Right", 3, True)
    # The same place as one still picture, for a home scene that is chosen by name.
    p = layer("GameBGSprite/BG/GameBG_Home")
    sky(p)
    cloud(p, 880, 620, 1.1)
    cloud(p, 190, 760, 0.8)
    hills(p)
    grove(p)
    p.save()
    p = layer("GameBGSprite/RoleShadow/Shadow_GameBG_Home")
    p.shadow(540, 1180, 300, 60, 0.5)
    p.save()
    logo("UI/Language/LogoPanel_Logo")
    loading()
    beside()
