"""The board itself and everything on it that is not a plain or a bonus piece. One cell is 128 units."""

import monkey
import pieces
import scene
from kit import (CORAL, CREAM, HONEY, PIECES, SKY, Picture, deep, lit, mix, number, outline, pill, star_path)

FLOOR = "#4a66ad"
RIM = "#fff3d6"
RIM_EDGE = "#33427f"
STEEL = "#a9bdd6"


def small(name, drawing, *args, scale=0.94):
    p = Picture(f"Board/{name}", 128, 128, view=(-64, -64, 128, 128))
    with p.at(0, 0, scale):
        drawing(p, *args)
    p.save()


def large(name, drawing, *args):
    """For pieces that cover two by two cells."""
    p = Picture(f"Board/{name}", 256, 256, view=(-128, -128, 256, 256))
    drawing(p, *args)
    p.save()


# Floor and rim

def floor():
    for name, colour in (("Cell_1", FLOOR), ("Cell_2", mix(FLOOR, "#ffffff", 0.09))):
        p = Picture(f"Board/{name}", 128, 128)
        p.rect(0, 0, 128, 128, 0, colour)
        p.rect(3, 3, 122, 122, 20, lit(colour, 0.09))
        p.save()
    # Rim pieces lie centred on their cell and reach 16 units beyond it. Turned, they must still look lit from one
    # side, so the rim has no light of its own. Its bands lie side by side: stacked, they would show at every joint.
    bands = ((-16, -12.6, RIM_EDGE), (-13, -4.6, RIM), (-5, 0.4, "#e9b873"), (0, 3, RIM_EDGE))
    p = Picture("Board/Border_Half", 160, 160, view=(-16, -16, 160, 160))
    for a, b, colour in bands:
        p.rect(a, 62, b - a, 68, 0, colour)
    p.save()

    def corner(a, b, centre, colour):
        r, s, far = number(centre - a), number(centre - b), 66
        a, b = number(a), number(b)
        p.path(f"M{a} {far}V{centre}A{r} {r} 0 0 1 {centre} {a}H{far}V{b}H{centre}A{s} {s} 0 0 0 {b} {centre}V{far}Z", colour)

    p = Picture("Board/Border_Corner", 160, 160, view=(-16, -16, 160, 160))
    for a, b, colour in bands:
        corner(a, b, 20, colour)
    p.save()
    # Around a missing cell the rim runs inside that cell, along its upper left corner.
    p = Picture("Board/Border_Inner", 160, 160, view=(-16, -16, 160, 160))
    p.path("M-1-1H26A27 27 0 0 0-1 26Z", FLOOR)
    for a, b, colour in bands:
        corner(-b, -a, 24, colour)
    p.save()


def tile(p, layer):
    """A picnic tile on the floor; the second layer lies on top of the first. A piece leaves only rim and corners of it
    to be seen, so that is where they differ."""
    colour = "#ffd386"
    p.rect(-62, -62, 124, 124, 22, outline(colour))
    if layer == 1:
        p.rect(-58, -58, 116, 112, 19, p.slant(lit(colour, 0.5), colour))
        for x, y in ((-1, -1), (1, 1)):
            p.rect(-54 if x < 0 else 2, -54 if y < 0 else 0, 52, 50, 14, "#ffffff", opacity=0.35)
        return
    colour = "#c8783f"
    p.rect(-62, -62, 124, 121, 22, outline(colour))
    p.rect(-58, -58, 116, 111, 19, p.slant(lit(colour, 0.25), colour))
    p.rect(-43, -43, 86, 81, 16, lit(colour, 0.62))
    for x in (-47, 47):
        for y in (-47, 42):
            p.ellipse(x, y, 6, fill="#fff6df")


def cloud_cover(p):
    # The color below has to be seen.
    cloud = "M-36 52C-70 52-74 8-46 2C-58-36-22-54-4-38C14-68 58-48 48-12C76-4 72 52 38 52Z"
    p.path(cloud, p.down(("#ffffff", 0.74), ("#d5ecff", 0.56)), "#6f93c4", 6)
    p.path("M-42 40C-56 34-54 16-38 13", stroke="#ffffff", width=8, opacity=0.9)
    p.path("M10-40C24-50 40-38 38-22", stroke="#ffffff", width=8, opacity=0.9)


# Holders over a piece

def ice(p, layer):
    edge = "#2f8fd6"
    p.rect(-59, -59, 118, 118, 22, p.slant(("#e3f9ff", 0.38 + layer * 0.12), ("#8fdcff", 0.12 + layer * 0.06),
                                           ("#4fb6fa", 0.34 + layer * 0.1)), edge, 6)
    p.path("M-46-6V-34C-46-43-41-47-33-47H-4", stroke="#ffffff", width=9)
    p.path("M22 46H36C43 46 46 42 46 36V20", stroke="#ffffff", width=6, opacity=0.7)
    if layer == 2:
        for turn in (0, 60, 120):
            with p.at(0, 0, turn=turn):
                p.path("M0-36V36M-9-28L0-20L9-28M-9 28L0 20L9 28", stroke=edge, width=11, opacity=0.55)
        for turn in (0, 60, 120):
            with p.at(0, 0, turn=turn):
                p.path("M0-36V36M-9-28L0-20L9-28M-9 28L0 20L9 28", stroke="#ffffff", width=5, opacity=0.9)
    else:
        crack = "M22-38L2-14L18-2L0 24M2-14L-20-8"
        p.path(crack, stroke=edge, width=9, opacity=0.45)
        p.path(crack, stroke="#ffffff", width=4, opacity=0.95)


def chain(p, layer):
    for turn in ((45, -45) if layer == 2 else (-45,)):
        with p.at(0, 0, turn=turn):
            for i in range(-2, 3):
                flat = i % 2 == 0
                w, h = (34, 22) if flat else (34, 9)
                x = i * 29
                if flat:
                    p.path(pill(x - w / 2, -h / 2, w, h, 11), stroke="#39466e", width=17)
                    p.path(pill(x - w / 2, -h / 2, w, h, 11), stroke=STEEL, width=8.5)
                    p.path(f"M{x - 8}-{h / 2 + 1:g}H{x + 6}", stroke="#ffffff", width=3)
            for i in (-1, 1):
                p.path(f"M{i * 29 - 13} 0H{i * 29 + 13}", stroke="#39466e", width=19)
                p.path(f"M{i * 29 - 13} 0H{i * 29 + 13}", stroke=STEEL, width=10)
                p.path(f"M{i * 29 - 12}-2H{i * 29 + 10}", stroke="#ffffff", width=3)
    p.plump(pill(-16, -12, 32, 28, 9), HONEY, 4)
    p.ellipse(0, 1, 4.5, fill="#8a3f12")


def paper_box(p, layer):
    card = "#dda163"
    p.plump(pill(-54, -50, 108, 104, 12), card, 5, 0.35, "#74402a")
    p.path("M-54-22H54", stroke="#a8683a", width=4)
    p.path("M-12-50H12V-6L6-12L0-6L-6-12L-12-6Z", "#f7dcae", opacity=0.95)
    if layer >= 2:
        p.path("M-54 4H54V24H-54Z", p.across("#ff9488", CORAL, deep(CORAL, 0.2)), "#74402a", 3)
    if layer == 3:
        p.path("M-10-50H10V54H-10Z", p.down("#ff9488", CORAL, deep(CORAL, 0.2)), "#74402a", 3)
        for flip in (False, True):
            with p.at(0, 10, flip=flip):
                p.plump("M0 0C-10-22-36-22-35-4C-35 9-14 11 0 0Z", CORAL, 4)
        p.ellipse(0, 11, 8, fill="#ff9488", stroke="#74402a", width=3.5)
    if layer == 1:
        p.path("M-38 10L-26 24L-34 40M28-12L38 4L28 14", stroke="#74402a", width=4)


# Obstacles and collectables

def metal_box(p, layer):
    p.plump(pill(-54, -54, 108, 108, 16), "#8fa8c8", 5, 0.8, "#33446e")
    p.path(pill(-39, -39, 78, 78, 9), p.slant("#7188ac", "#b3c7de"), "#4d628c", 4)
    for x in (-46, 46):
        for y in (-46, 46):
            p.ellipse(x, y, 4.8, fill="#eef6ff", stroke="#4d628c", width=2.5)
    if layer == 2:
        p.path("M-38-38L38 38M38-38L-38 38", stroke="#33446e", width=23)
        p.path("M-38-38L38 38M38-38L-38 38", stroke="#ffc23d", width=13)
        p.ellipse(0, 0, 13, fill="#ffe58a", stroke="#8a4a12", width=4)
    else:
        p.path("M-20-39L-8-14L-22 2L-4 24L-12 39M-8-14L12-8", stroke="#33446e", width=5)


def fish(p, layer):
    """A stubborn puffer; two layers deep it has blown itself up."""
    teal = "#2fc0b4"
    edge = "#14606e"
    if layer == 2:
        for i in range(14):
            with p.at(0, 2, turn=i * 360 / 14):
                p.path("M-9-42L0-61L9-42Z", "#ffe58a", edge, 5)
    r = 1.0 if layer == 2 else 0.86
    for flip in (False, True):
        with p.at(0, 2, r, flip=flip):
            p.plump("M44-4C58-22 66-16 60 0C66 14 58 20 44 8Z", "#ffb02e", 4.5, 0.4)
    with p.at(0, 2, r):
        p.plump("M0-48C30-48 49-27 49 0C49 29 28 49 0 49C-28 49-49 29-49 0C-49-27-30-48 0-48Z", teal, 5, 0.6, edge)
        p.path("M-43 14C-24 4 24 4 43 14C37 36 20 46 0 46C-20 46-37 36-43 14Z", "#fff1cf")
        for x in (-20, 20):
            p.ellipse(x, -11, 13.5, fill="#ffffff", stroke=edge, width=3)
            p.ellipse(x * 0.85, -9, 7, fill="#2a2148")
            p.ellipse(x * 0.85 - 2.5, -12, 2.6, fill="#ffffff")
        p.path("M-33-27L-11-22M33-27L11-22", stroke=edge, width=6)
        p.ellipse(0, 19, 8.5, 7, "#d9506a", edge, 4)


def drink(p):
    """Strawberry juice with a straw; it wants to reach the bottom of the board."""
    p.path("M8-34L16-58L30-60", stroke="#1d5f9e", width=13)
    p.path("M8-34L16-58L30-60", stroke="#7fd6ff", width=6)
    p.plump("M-20-36H20C22-24 38-16 38 2V42C38 52 32 57 23 57H-23C-32 57-38 52-38 42V2C-38-16-22-24-20-36Z", "#ff5f7c", 5, 0.6)
    p.path("M-36 4C-24-3-12 9 0 3C12-3 24 8 36 2V-2C33-14 21-22 19-31H-19C-21-22-33-14-36-2Z", "#e6faff", opacity=0.85)
    p.plump(pill(-26, 8, 52, 34, 10), "#fff6df", 3, 0.2, "#a3264b")
    with p.at(0, 26, 0.24):
        pieces.strawberry(p)
    p.plump(pill(-25, -46, 50, 16, 7), HONEY, 4.5, 0.6)
    p.shine(-27, 2, 3.5, 9, 8)


def monkey_piece(p, layer):
    """The number of coconuts in hand is the number of layers."""
    with p.at(0, -4, 0.84):
        monkey.head(p)
    for x in {1: (0,), 2: (-19, 19), 3: (-34, 0, 34)}[layer]:
        p.ellipse(x, 42, 17.5, fill="#3d1d22")
        p.ellipse(x, 42, 13.5, fill=p.round(0.35, 0.3, 0.75, "#c98a5c", "#8a4f33", "#5f3026"))
        for dx, dy in ((-4, -3), (4, -3), (0, 4)):
            p.ellipse(x + dx, 42 + dy, 1.9, fill="#3d1d22")


def missile(p):
    """A coconut with wings, on its way up."""
    for flip in (False, True):
        with p.at(0, 4, flip=flip):
            p.plump("M22-4C40-34 60-30 57-14C62-8 58 2 50 4C48 14 32 16 22 8Z", "#ffffff", 4, 0.2, "#5d79b0")
    p.plump("M0-36C20-36 34-20 34 0C34 22 20 36 0 36C-20 36-34 22-34 0C-34-20-20-36 0-36Z", "#9a5a3a", 5, 0.6)
    for x, y in ((-9, -5), (9, -5), (0, 9)):
        p.ellipse(x, y, 4.6, fill="#3d1d22")


def vending_machine(p):
    p.shadow(0, 114, 112, 14, 0.5)
    p.plump(pill(-98, -112, 196, 222, 30), CORAL, 6, 0.5)
    p.path("M-98-68V-82C-98-102-86-112-68-112H68C86-112 98-102 98-82V-68Z", p.down(CREAM, "#ffe0a6"), outline(CORAL), 5)
    for x in (-56, 0, 56):
        with p.at(x, -90, 0.24):
            pieces.DRAWINGS[{-56: 1, 0: 2, 56: 5}[x]](p)
    p.rect(-82, -56, 120, 108, 14, outline(CORAL))
    p.rect(-76, -50, 108, 96, 10, p.slant("#d9f6ff", "#86cdf2"))
    for y in (-4, 40):
        for i, x in enumerate((-58, -22, 14)):
            with p.at(x, y - 18, 0.31):
                drink(p)
        p.rect(-76, y, 108, 6, 3, "#ffffff")
    p.path("M-66 38L-28-46H-12L-50 38Z", "#ffffff", opacity=0.28)
    for y, colour in ((-42, "#5fd13f"), (-14, HONEY), (14, SKY)):
        p.ellipse(66, y, 13, fill=outline(CORAL))
        p.ellipse(66, y - 1, 9.5, fill=p.down(lit(colour, 0.5), colour))
    p.rect(-78, 62, 152, 34, 12, outline(CORAL))
    p.rect(-72, 68, 140, 22, 8, "#5b2047")
    p.shine(-84, -40, 4, 18, 0, 0.5)


def goldfish(p):
    orange = "#ff8a1f"
    p.plump("M28 0C40-22 60-24 58-10C58-4 54-2 52 1C56 5 60 8 58 14C56 26 38 18 28 4Z", "#ffb02e", 4.5, 0.5)
    p.plump("M-46 2C-40-24-8-34 18-16C30-8 36-2 36 2C36 8 28 14 18 20C-8 36-40 26-46 2Z", orange, 5, 0.7)
    p.path("M-4-24C4-42 20-38 20-18Z", "#ffb02e", outline(orange), 4)
    p.path("M-16-20C-8-8-8 12-16 24", stroke="#ffd9a0", width=5)
    p.ellipse(-28, -3, 7.5, fill="#ffffff")
    p.ellipse(-29, -2, 4.6, fill="#3d1d22")
    p.ellipse(-31, -4, 1.7, fill="#ffffff")


def bowl_back(p):
    p.shadow(0, 108, 104, 14, 0.5)
    p.ellipse(0, 8, 108, 100, "#2b78b8")
    p.ellipse(0, 8, 102, 94, p.down("#e9fbff", "#bfeeff"))
    p.path("M-98-16C-60-28 60-28 98-16C108 44 66 102 0 102C-66 102-108 44-98-16Z", p.down("#6fd3fa", "#2f9fe6"))
    p.path("M-70 70C-40 54 40 54 70 70C50 92 24 102 0 102C-24 102-50 92-70 70Z", "#ffe0a0")
    for x, h in ((-52, 46), (-40, 64), (54, 54)):
        p.path(f"M{x} 78C{x - 12} {78 - h * 0.4:g} {x + 12} {78 - h * 0.6:g} {x} {78 - h}", stroke="#2faa5a", width=8)


def bowl_front(p):
    p.path("M-86-4C-88 34-70 66-46 80", stroke="#ffffff", width=11, opacity=0.75)
    p.ellipse(-78, -30, 6, 8, "#ffffff", opacity=0.8)
    p.path("M70 58C80 44 86 26 86 8", stroke="#ffffff", width=6, opacity=0.5)
    p.path(pill(-78, -100, 156, 24, 12), "#2b78b8")
    p.path(pill(-72, -95, 144, 14, 7), p.down("#ffffff", "#c5ecff"))


def bowl(p, count):
    bowl_back(p)
    for x, y, flip in ((-34, 8, False), (36, 34, True), (-30, 54, False), (32, -4, True), (2, 24, False))[:count]:
        with p.at(x, y, 0.6, flip=flip):
            goldfish(p)
    bowl_front(p)


def pen(p, colour):
    """Tip up; the lower third stands in the container."""
    wood = "#ffdba8"
    edge = outline(colour)
    p.path("M-17 58V-22L0-58L17-22V58Z", edge, edge, 10)
    p.path("M-17-22L0-58L17-22Z", wood)
    p.path("M-6-45L0-58L6-45Z", colour)
    p.path("M-17 58V-22L-8-17L0-22L8-17L17-22V58Z", p.across(lit(colour, 0.35), colour, deep(colour, 0.25)))
    p.path("M-9-14V56", stroke="#ffffff", width=4.5, opacity=0.6)


def container(p):
    """The cup alone, drawn over its pens."""
    blue = "#ffb13d"
    p.plump("M-88-8H88L76 96C75 106 68 112 58 112H-58C-68 112-75 106-76 96Z", blue, 6, 0.6)
    p.path("M-81 32H81L78 62H-78Z", "#fff3d6")
    for i in range(-3, 4):
        p.path(star_path(i * 24, 48, 9, 5), CORAL)
    p.plump(pill(-98, -26, 196, 30, 15), lit(blue, 0.25), 6, 0.6, outline(blue))


def container_full(p):
    for x, colour, turn in ((-54, 1, -12), (-19, 2, -4), (19, 3, 4), (54, 5, 12)):
        with p.at(x, -46, 1.05, turn):
            pen(p, PIECES[colour])
    container(p)


# Fences, gates and signs

def fence():
    for name, w, h in (("Fence_Horizontal", 136, 36), ("Fence_Vertical", 36, 136)):
        p = Picture(f"Board/{name}", w, h)
        p.rect(1, 3, w - 2, h - 4, 12, "#5e2d22")
        p.rect(5, 6, w - 10, h - 13, 9, p.down("#f0b672", "#c47f45"))
        for x, y in (((22, h / 2), (w - 22, h / 2)) if w > h else ((w / 2, 22), (w / 2, h - 22))):
            p.ellipse(x, y, 5, fill="#ffe7b0", stroke="#5e2d22", width=3)
        p.save()


def gate(p, colour):
    for r, fade in ((56, 0.35), (44, 0.6), (31, 1)):
        with p.at(0, 0):
            p.ellipse(0, 0, r, r * 0.42, mix(colour, "#ffffff", 0.1), opacity=fade)
    p.ellipse(0, 0, 56, 23, stroke=outline(colour), width=5)
    p.ellipse(0, 0, 18, 7, "#ffffff")


def arrow(p):
    d = "M-18-44H18V0H42L0 46L-42 0H-18Z"
    p.path(d, "#1d7a35", "#1d7a35", 14)
    p.path(d, p.down("#d9ff9a", "#5fd13f"), "#8be85a", 3)


def background():
    """The orchard without its people, a little hazy, so that the board stands out."""
    p = scene.layer("Board/Background")
    scene.sky(p)
    scene.cloud(p, 830, 560, 1.1)
    scene.cloud(p, 240, 690, 0.8)
    scene.hills(p)
    scene.meadow(p)
    scene.round_tree(p, 205, 1100, 1.3, "#4fc44a", PIECES[1], 1)
    scene.round_tree(p, 880, 1100, 1.36, "#5acb45", "#ffb31f", 2)
    p.rect(0, 0, scene.WIDE, scene.TALL, 0, "#dff4ff", opacity=0.28)
    p.save()


def draw():
    background()
    floor()
    fence()
    for layer in (1, 2):
        small(f"BaseBoard_Normal_{layer}", tile, layer, scale=1)
        small(f"Parasitism_Ice_{layer}", ice, layer, scale=1)
        small(f"Parasitism_Chain_{layer}", chain, layer)
        small(f"Item_MetalBox_{layer}", metal_box, layer)
        small(f"Item_Fish_{layer}", fish, layer)
    for layer in (1, 2, 3):
        small(f"Parasitism_PaperBox_{layer}", paper_box, layer)
        small(f"Item_ExplodeMonkey_{layer}", monkey_piece, layer)
    small("Mask_Normal", cloud_cover)
    small("Item_Drinks", drink)
    small("Missile", missile)
    small("Goldfish", goldfish)
    small("Arrow", arrow)
    small("Gate_In", gate, "#a65cf0")
    small("Gate_Out", gate, "#ffab2e")
    for colour in PIECES:
        small(f"Pen_{colour}", pen, PIECES[colour])
    large("Item_VendingMachine", vending_machine)
    large("Item_PenContainer", container_full)
    large("Item_PenContainer_Cup", container)
    large("Item_GoldfishBowl_Back", bowl_back)
    large("Item_GoldfishBowl_Front", bowl_front)
    for count in range(1, 6):
        large(f"Item_GoldfishBowl_{count}", bowl, count)
