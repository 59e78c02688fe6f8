"""Buttons, frames and the other parts that every screen shares."""
import math

from kit import (CORAL, CREAM, HONEY, INK, LEAF, SAND, SKY, STONE, Picture, deep, lit, outline, pill,
                 rounded, star_path)

BUTTONS = {"Green": "#4fc92f", "Blue": "#2fa4f5", "Orange": "#ff9a1f", "Red": "#fb5252", "Grey": STONE}


def slab(p, x, y, w, h, r, colour, pressed=False, lip=9):
    """A thick, soft key. Pressed, it sinks by its own lip and the frame keeps its size."""
    edge = outline(colour)
    if not pressed:
        p.rect(x + 1, y + 7, w - 2, h - 2, r, INK, opacity=0.16)
    p.rect(x, y + (lip - 3 if pressed else 0), w, h - (lip - 3 if pressed else 0), r, edge)
    top = y + 4 + (lip - 3 if pressed else 0)
    bottom = y + h - 4
    face = bottom - top - (3 if pressed else lip)
    p.rect(x + 4, top, w - 8, bottom - top, r - 4, deep(colour, 0.3))
    if pressed:
        p.rect(x + 4, top, w - 8, face, r - 4, p.down(deep(colour, 0.2), deep(colour, 0.04)))
        return
    p.rect(x + 4, top, w - 8, face, r - 4, lit(colour, 0.62))
    p.rect(x + 4, top + 3, w - 8, face - 3, r - 5, p.down(lit(colour, 0.3), colour, deep(colour, 0.06)))
    p.rect(x + r * 0.42, top + 7, w - r * 0.84, min(face * 0.36, 30), r * 0.5,
           p.down(("#ffffff", 0.5), ("#ffffff", 0.1)))


def buttons():
    for name, colour in BUTTONS.items():
        for state in ("", "_Pressed"):
            p = Picture(f"UI/Common/Button_{name}{state}", 200, 110, (50, 50, 50, 50))
            slab(p, 2, 0, 196, 102, 42, colour, bool(state))
            p.save()
            if name == "Red":
                continue
            p = Picture(f"UI/Common/Round_{name}{state}", 112, 120)
            slab(p, 3, 1, 106, 110, 40, colour, bool(state), 10)
            p.save()
    for state, colour in (("", "#4fc92f"), ("_Pressed", "#4fc92f"), ("_Disabled", STONE)):
        p = Picture(f"UI/Home/Play{state}", 420, 172)
        sunk = state == "_Pressed"
        if state != "_Disabled":
            p.rect(2, 2, 416, 158, 76, outline(HONEY))
            p.rect(6, 6, 408, 150, 72, p.down("#fff2a8", HONEY, "#f08a1c"))
        else:
            p.rect(2, 2, 416, 158, 76, outline(STONE))
            p.rect(6, 6, 408, 150, 72, p.down("#f1eef4", "#cfc9d8"))
        slab(p, 15, 14, 390, 134, 64, colour, sunk, 14)
        if not sunk:
            p.shine(52, 54, 7, 14, 42, 0.8)
            p.shine(42, 76, 4.5, 5.5, 0, 0.8)
        p.save()


def cross(p, x, y, r, width, colour="#ffffff", edge=None):
    d = f"M{x - r} {y - r}L{x + r} {y + r}M{x + r} {y - r}L{x - r} {y + r}"
    if edge:
        p.path(d, stroke=edge, width=width + 9)
    p.path(d, stroke=colour, width=width)


def small_buttons():
    for state in ("", "_Pressed"):
        sunk = bool(state)
        p = Picture(f"UI/Common/Close{state}", 88, 94)
        slab(p, 2, 1, 84, 86, 42, CORAL, sunk, 8)
        cross(p, 44, 46 if sunk else 41, 14, 11, edge=deep(CORAL, 0.45))
        p.save()
        p = Picture(f"UI/Top/Plus{state}", 56, 60)
        slab(p, 1, 1, 54, 55, 20, "#4fc92f", sunk, 6)
        y = 30 if sunk else 26
        for colour, width in ((deep(LEAF, 0.55), 16), ("#ffffff", 9)):
            p.path(f"M28 {y - 11}V{y + 11}M17 {y}H39", stroke=colour, width=width)
        p.save()


def frames():
    # The panel: a cream sheet in a sun-warm wooden rim.
    p = Picture("UI/Common/Panel", 240, 240, (70, 70, 70, 70))
    p.rect(4, 12, 232, 226, 58, INK, opacity=0.22)
    p.rect(2, 0, 236, 232, 60, outline("#f08a3c"))
    p.rect(7, 5, 226, 222, 55, p.down("#ffd27a", "#ffa548", "#ee7b34"))
    p.rect(12, 8, 216, 200, 50, "#fff0b8", opacity=0.55)
    p.rect(12, 11, 216, 209, 50, p.down("#ffb95a", "#f98f3d"))
    p.rect(20, 18, 200, 196, 42, "#c9622a")
    p.rect(20, 22, 200, 192, 42, p.down("#fffaf0", CREAM))
    p.save()
    p = Picture("UI/Common/Panel_Inset", 120, 120, (40, 40, 40, 40))
    p.rect(0, 0, 120, 120, 32, "#e2b87c")
    p.rect(3, 5, 114, 112, 29, SAND)
    p.rect(3, 114, 114, 5, 3, "#ffffff", opacity=0)
    p.save()
    p = Picture("UI/Common/Card", 140, 150, (44, 44, 44, 50))
    p.rect(1, 4, 138, 144, 34, "#c98a4e")
    p.rect(1, 0, 138, 142, 34, "#e5b377")
    p.rect(5, 4, 130, 134, 30, p.down("#ffffff", "#fff3d6"))
    p.save()
    p = Picture("UI/Common/MessageBox", 200, 200, (62, 62, 62, 62))
    p.rect(4, 12, 192, 186, 50, INK, opacity=0.22)
    p.rect(2, 0, 196, 192, 52, outline(SKY))
    p.rect(7, 5, 186, 182, 47, p.down("#a7e6ff", "#53c0f8", "#2b93e6"))
    p.rect(17, 15, 166, 160, 38, "#1c70bf")
    p.rect(17, 18, 166, 157, 38, p.down("#fffaf0", CREAM))
    p.save()
    p = Picture("UI/Common/Input", 120, 84, (32, 32, 32, 32))
    p.rect(0, 0, 120, 84, 28, "#c99a62")
    p.rect(4, 4, 112, 76, 24, "#f2d9ac")
    p.rect(4, 9, 112, 71, 24, "#fffdf6")
    p.save()
    p = Picture("UI/Common/Toast", 160, 96, (48, 44, 48, 44))
    p.rect(0, 4, 160, 92, 46, INK, opacity=0.25)
    p.rect(0, 0, 160, 90, 45, "#4b1e47", opacity=0.94)
    p.rect(5, 4, 150, 40, 40, p.down(("#ffffff", 0.16), ("#ffffff", 0.02)))
    p.save()
    p = Picture("UI/Common/Tip", 150, 110, (44, 40, 44, 44))
    p.rect(2, 4, 146, 104, 36, INK, opacity=0.2)
    p.rect(1, 0, 148, 104, 36, "#a56a3a")
    p.rect(6, 5, 138, 94, 31, p.down("#ffffff", CREAM))
    p.save()


def ribbon():
    """The title ribbon is an awning: tails behind, a scalloped hem in front."""
    p = Picture("UI/Common/Ribbon", 560, 150, (150, 0, 150, 0))
    edge = outline(CORAL)
    for flip in (False, True):
        with p.at(560 if flip else 0, 0, flip=flip):
            tail = rounded(((6, 42), (96, 42), (96, 132), (6, 132), (30, 87)), 0.1)
            p.path(tail, deep(CORAL, 0.3), edge, 8)
            p.path("M60 120L96 120L96 140Z", edge, edge, 6)
    body = "M58 14C200 2 360 2 502 14V118C360 106 200 106 58 118Z"
    p.path("M58 22C200 10 360 10 502 22V126C360 114 200 114 58 126Z", INK, opacity=0.2)
    p.path(body, edge, edge, 12)
    p.path(body, p.down(lit(CORAL, 0.25), CORAL, deep(CORAL, 0.12)))
    p.path("M62 22C200 10 360 10 498 22V34C360 22 200 22 62 34Z", "#ffffff", opacity=0.45)
    p.path("M62 100C200 88 360 88 498 100V107C360 95 200 95 62 107Z", "#ffe3a0", opacity=0.9)
    p.save()


def home_parts():
    """Small parts of the home screen and its top bar."""
    p = Picture("UI/Top/Counter", 140, 64, (34, 32, 34, 32))
    p.rect(0, 3, 140, 61, 30, INK, opacity=0.2)
    p.rect(0, 0, 140, 60, 30, "#ffffff")
    p.rect(4, 4, 132, 52, 26, "#5f2a63")
    p.rect(4, 8, 132, 48, 24, p.down("#7d3f80", "#97599a"))
    p.save()
    for state in ("", "_Pressed"):
        p = Picture(f"UI/Home/Side{state}", 104, 112)
        sunk = 5 if state else 0
        p.rect(3, 8, 98, 102, 34, INK, opacity=0.2)
        p.rect(1, sunk, 102, 106 - sunk, 35, "#b8602a")
        p.rect(5, 4 + sunk, 94, 98 - sunk, 31, "#f3a04a")
        p.rect(5, 4 + sunk, 94, 91 - sunk, 31, p.down("#ffffff", "#ffeec6") if not state else "#f9dfae")
        p.save()
    p = Picture("UI/Home/LevelRibbon", 220, 96, (90, 0, 90, 0))
    edge = outline(CORAL)
    for flip in (False, True):
        with p.at(220 if flip else 0, 0, flip=flip):
            p.path(rounded(((5, 26), (64, 26), (64, 88), (5, 88), (22, 57)), 0.1), deep(CORAL, 0.3), edge, 6)
            p.path("M38 78L64 78L64 90Z", edge, edge, 4)
    p.rect(34, 4, 152, 76, 14, edge)
    p.rect(39, 9, 142, 66, 10, p.down(lit(CORAL, 0.25), CORAL, deep(CORAL, 0.1)))
    p.rect(44, 12, 132, 9, 4.5, "#ffffff", opacity=0.45)
    p.rect(39, 64, 142, 4, 0, "#ffe3a0", opacity=0.9)
    p.save()


def switches():
    for name, colour, knob in (("On", "#4fc92f", 92), ("Off", "#a79fb6", 36)):
        p = Picture(f"UI/Common/Toggle_{name}", 128, 76)
        p.rect(1, 4, 126, 66, 33, outline(colour))
        p.rect(5, 8, 118, 58, 29, deep(colour, 0.25))
        p.rect(5, 13, 118, 53, 27, p.down(colour, lit(colour, 0.2)))
        p.ellipse(knob, 41, 34, fill=INK, opacity=0.2)
        p.ellipse(knob, 37, 34, fill="#8a5a34")
        p.ellipse(knob, 37, 30, fill=p.down("#ffffff", "#ffe9c2"))
        p.ellipse(knob - 7, 27, 13, 7, "#ffffff")
        p.save()


def marks():
    p = Picture("UI/Common/Badge", 64, 64, (31, 31, 31, 31))
    p.rect(0, 0, 64, 64, 32, "#ffffff")
    p.rect(4, 4, 56, 56, 28, p.down("#ff7d6c", "#f23a48"))
    p.rect(14, 8, 36, 14, 8, "#ffffff", opacity=0.35)
    p.save()
    p = Picture("UI/Common/RedDot", 40, 40)
    p.ellipse(20, 20, 19, fill="#ffffff")
    p.ellipse(20, 20, 15, fill=p.round(0.35, 0.3, 0.75, "#ff9a85", "#f5384a", "#cf1f43"))
    p.shine(14, 14, 3, 5, 45)
    p.save()
    p = Picture("UI/Common/Check", 80, 72)
    d = "M14 38L32 56L66 16"
    for colour, width, y in ((outline(LEAF), 26, 3), (outline(LEAF), 26, 0), ("#62d53c", 15, 0), ("#c6f582", 5, -4)):
        with p.at(0, y):
            p.path(d, stroke=colour, width=width)
    p.save()
    p = Picture("UI/Common/Lock", 84, 100)
    steel = "#8f88a6"
    p.path("M22 48V32C22 6 62 6 62 32V48", stroke=outline(steel), width=21)
    p.path("M22 48V32C22 6 62 6 62 32V48", stroke="#e4e0ee", width=11)
    p.plump(pill(10, 42, 64, 50, 16), HONEY, 5)
    p.ellipse(42, 62, 8, fill="#8a3f12")
    p.path("M42 64V76", stroke="#8a3f12", width=8)
    p.save()
    for name, filled in (("Star", True), ("Star_Empty", False)):
        p = Picture(f"UI/Common/{name}", 128, 128)
        d = star_path(64, 70, 68, 36)
        if filled:
            p.plump(d, "#ffc51e", 5, edge="#a8500e")
            p.shine(52, 34, 5, 9, 20)
        else:
            p.path(d, "#b98a58", "#b98a58", 10)
            p.path(d, p.down("#d9b183", "#ecd0a4"))
        p.save()


def bars():
    for place, height, colour in (("UI/Common/Bar", 44, "#4fc92f"), ("UI/Loading/Bar", 60, HONEY)):
        r = height // 2
        p = Picture(f"{place}_Frame", height * 3, height, (r, r, r, r))
        p.rect(0, 0, height * 3, height, r, "#ffffff")
        p.rect(4, 4, height * 3 - 8, height - 8, r, "#6b2b5b")
        p.rect(4, 8, height * 3 - 8, height - 12, r, p.down("#8c477a", "#a2608d"))
        p.save()
        inner = height - 16
        r = inner // 2
        p = Picture(f"{place}_Fill", inner * 3, inner, (r, r, r, r))
        p.rect(0, 0, inner * 3, inner, r, deep(colour, 0.3))
        p.rect(0, 0, inner * 3, inner - 4, r, p.down(lit(colour, 0.45), colour, deep(colour, 0.08)))
        p.rect(r * 0.7, 4, inner * 3 - r * 1.4, inner * 0.24, inner * 0.12, "#ffffff", opacity=0.6)
        p.save()


def light():
    p = Picture("UI/Common/Glow", 256, 256)
    p.glow(128, 128, 128, "#ffffff")
    p.save()
    p = Picture("UI/Common/Glow_Warm", 256, 256)
    p.glow(128, 128, 128, "#ffe27a")
    p.save()
    p = Picture("UI/Common/Particle", 64, 64)
    p.ellipse(32, 32, 32, fill=p.round(0.5, 0.5, 0.5, ("#ffffff", 1), ("#ffffff", 0.9, 0.35), ("#ffffff", 0)))
    p.save()
    p = Picture("UI/Common/Sparkle", 96, 96)
    p.glow(48, 48, 40, "#fff2b0", 0.6)
    p.path("M48 2C51 36 60 45 94 48C60 51 51 60 48 94C45 60 36 51 2 48C36 45 45 36 48 2Z", "#ffffff")
    p.save()
    p = Picture("UI/Common/Ring", 256, 256)
    p.ellipse(128, 128, 110, stroke=("#ffffff"), width=26, opacity=0.16)
    p.ellipse(128, 128, 110, stroke=("#ffffff"), width=16, opacity=0.35)
    p.ellipse(128, 128, 110, stroke=("#ffffff"), width=7)
    p.save()
    p = Picture("UI/Common/Rays", 512, 512)
    with p.at(256, 256):
        for i in range(12):
            a, b = math.radians(i * 30 - 6), math.radians(i * 30 + 6)
            p.path(f"M0 0L{250 * math.cos(a):.1f} {250 * math.sin(a):.1f}L{250 * math.cos(b):.1f} {250 * math.sin(b):.1f}Z",
                   "#fff3b0", opacity=0.22)
        p.glow(0, 0, 200, "#fff3b0", 0.7)
    p.save()
    p = Picture("UI/Common/Fade", 32, 96, (0, 0, 0, 0))
    p.rect(0, 0, 32, 96, 0, p.down((CREAM, 1), (CREAM, 0)))
    p.save()
    p = Picture("UI/Common/White", 16, 16, (4, 4, 4, 4))
    p.rect(0, 0, 16, 16, 0, "#ffffff")
    p.save()
    p = Picture("UI/Common/Vignette", 540, 960)
    with p.stretched(1, 960 / 540):
        p.rect(0, 0, 540, 540, 0, p.round(0.5, 0.5, 0.78, ("#3a1440", 0), ("#3a1440", 0, 0.55), ("#3a1440", 0.6)))
    p.save()
    p = Picture("UI/Common/Shadow", 160, 60)
    p.shadow(80, 30, 80, 30, 0.5)
    p.save()


def draw():
    buttons()
    small_buttons()
    frames()
    ribbon()
    home_parts()
    switches()
    marks()
    bars()
    light()
