"""The level's screen furniture, and the sprites of which its effects are made."""

import boosters
import icons
import monkey
from kit import (CORAL, CREAM, HONEY, INK, PIECES, SKY, Picture, deep, lit, outline, pill, rounded,
                 star_path)
from lettering import letter


def hud():
    # The top plank carries targets and moves.
    p = Picture("UI/Play/Top", 300, 170, (60, 20, 60, 70))
    p.path(pill(2, -60, 296, 226, 50), INK, opacity=0.2)
    p.path(pill(2, -66, 296, 226, 50), outline("#f08a3c"))
    p.path(pill(8, -66, 284, 219, 45), p.down("#ffd27a", "#ffa548", "#ee7b34"))
    p.path(pill(18, -66, 264, 207, 38), p.down("#fffaf0", CREAM))
    p.save()
    p = Picture("UI/Play/Moves", 170, 170)
    p.ellipse(85, 91, 78, fill=INK, opacity=0.2)
    p.ellipse(85, 84, 81, fill=outline(SKY))
    p.ellipse(85, 84, 75, fill=p.down("#a7e6ff", "#53c0f8", "#2b93e6"))
    p.ellipse(85, 84, 62, fill="#1c70bf")
    p.ellipse(85, 86, 60, fill=p.down("#fffaf0", CREAM))
    p.save()
    p = Picture("UI/Play/Target", 120, 120, (36, 36, 36, 36))
    p.rect(0, 0, 120, 120, 30, "#93a6dc")
    p.rect(4, 6, 112, 110, 27, "#cdd8f5")
    p.save()
    # The bar below: a shelf for boosters and the gauge of the power parasol.
    p = Picture("UI/Play/Shelf", 300, 150, (60, 60, 60, 20))
    p.path(pill(2, 0, 296, 220, 46), outline("#f08a3c"))
    p.path(pill(8, 6, 284, 214, 41), p.down("#ffe08c", "#ffa548", "#ee7b34"))
    p.path(pill(18, 18, 264, 202, 34), p.down("#c9622a", "#b3521f"))
    p.save()
    p = Picture("UI/Play/Gauge", 170, 176)
    p.ellipse(85, 93, 78, fill=INK, opacity=0.2)
    p.ellipse(85, 85, 82, fill=outline(HONEY))
    p.ellipse(85, 85, 76, fill=p.down("#fff2a8", HONEY, "#f08a1c"))
    p.ellipse(85, 85, 63, fill="#8a3f12")
    p.ellipse(85, 87, 61, fill=p.down("#5b2a63", "#83478a"))
    p.save()
    # Rises inside the gauge.
    p = Picture("UI/Play/Gauge_Fill", 122, 122)
    p.ellipse(61, 61, 60, fill=p.down("#fff08a", HONEY, "#ff8a3c"))
    p.ellipse(61, 61, 50, stroke="#fffbe0", width=3, opacity=0.35)
    for x, y, r in ((36, 88, 6), (78, 98, 5), (88, 66, 7), (30, 58, 4), (58, 74, 4)):
        p.ellipse(x, y, r, fill="#fffbe0", opacity=0.55)
    p.save()
    for name, colours in (("Full", boosters.RAINBOW), ("Empty", ("#a99ab8", "#bfb2cc"))):
        p = Picture(f"UI/Play/Parasol_{name}", 128, 128, view=(-64, -64, 128, 128))
        with p.at(0, 0, 0.94):
            boosters.rainbow_parasol(p, colours)
        p.save()
    # Glows inwards from the screen's edges.
    p = Picture("UI/Play/Alarm", 260, 260, (120, 120, 120, 120))
    # Layers that all begin outside of the picture and each reach further in, so that no edge meets another.
    strength, depth, layers, wide = 0.62, 112, 40, 300
    seen = [strength * (1 - i / layers) ** 2.2 for i in range(layers + 1)]
    for i in range(layers):
        inset = depth * (i + 1) / layers
        p.rect(inset - wide / 2, inset - wide / 2, 260 + wide - 2 * inset, 260 + wide - 2 * inset, 24 + inset + wide / 2,
               stroke="#ff3a3a", width=wide, opacity=round(1 - (1 - seen[i]) / (1 - seen[i + 1]), 4))
    p.save()


def slots():
    """Booster slots: 1 free, 2 chosen, 3 locked."""
    for index, rim, face in ((1, "#f3a04a", "#fff3d6"), (2, "#4fc92f", "#e4ffc9"), (3, "#a79fb6", "#dcd6e4")):
        p = Picture(f"UI/Common/LevelStartPanel_PropBG{index}", 150, 160)
        p.rect(4, 10, 142, 148, 42, INK, opacity=0.16)
        p.rect(1, 0, 148, 152, 42, outline(rim))
        p.rect(6, 5, 138, 141, 37, rim)
        p.rect(6, 5, 138, 133, 37, lit(rim, 0.35))
        p.rect(14, 13, 122, 119, 30, deep(rim, 0.12))
        p.rect(14, 17, 122, 115, 30, p.down("#ffffff", face))
        p.save()


def cash_signs():
    for sign in ("$", "R$", "Rp"):
        p = Picture(f"CountriesAltas/lan_img_cash_small_{sign}", 128, 128, view=(-64, -64, 128, 128))
        with p.at(0, 0, 0.94):
            icons.cash(p)
            p.ellipse(26, 26, 31, fill="#a64d0c")
            p.ellipse(26, 25, 26.5, fill=p.slant("#fff0a0", "#ffc01f", "#f79a1a"))
            letter(p, sign, 38 if len(sign) == 1 else 25, 26, 38 if len(sign) == 1 else 34, ("#ffffff", "#fff7d0"), "#a64d0c")
        p.save()
    p = Picture("SignItemIconSpritesData/SignPanel_Diamond", 128, 128, view=(-64, -64, 128, 128))
    with p.at(0, 0, 0.94):
        icons.diamond(p)
    p.save()


def guide():
    p = Picture("UI/Guide/Hand", 150, 170, view=(-60, -20, 150, 170))
    d = ("M-12 10C-12-8 14-8 14 10V50C16 40 36 42 36 54C40 46 56 50 56 62C62 58 74 62 73 76V96C73 122 58 138 34 138H20"
         "C2 138-6 128-14 114L-36 78C-44 64-28 54-18 66L-12 74Z")
    with p.at(0, 4):
        p.path(d, INK, INK, 10, 0.25)
    p.plump(d, "#ffffff", 5, 0.3, INK)
    p.path("M14 50V74M36 58V76M56 66V80", stroke="#d9b6c4", width=4)
    p.save()
    p = Picture("UI/Guide/Monkey", 260, 260, view=(-92, -80, 260, 260))
    with p.at(0, 0, 1.1):
        monkey.sitting(p)
    p.save()


def effects():
    def sprite(name, size=64):
        return Picture(f"Board/Effect/{name}", size, size, view=(-size / 2, -size / 2, size, size))

    for colour, hue in PIECES.items():
        p = sprite(f"Light_{colour}", 96)
        p.glow(0, 0, 48, hue, 1)
        p.glow(0, 0, 26, "#ffffff", 1)
        p.save()
        p = sprite(f"Bit_{colour}")
        p.plump("M-22 6C-24-14-4-26 14-20C26-14 24 8 10 18C-4 26-20 22-22 6Z", hue, 3.5)
        p.save()
        p = Picture(f"Board/Effect/Beam_{colour}", 256, 64)
        p.rect(0, 6, 256, 52, 26, p.down((hue, 0), (hue, 0.9), (hue, 0)))
        p.rect(0, 22, 256, 20, 10, p.down(("#ffffff", 0.2), "#ffffff", ("#ffffff", 0.2)))
        p.save()
    p = Picture("Board/Effect/Trail", 256, 64)
    p.path("M0 32C90 20 200 4 230 6C262 10 262 54 230 58C200 60 90 44 0 32Z", p.across(("#ffffff", 0), ("#fff3b0", 0.6), "#ffffff"))
    p.save()
    p = sprite("Puff", 128)
    for x, y, r in ((-22, 8, 28), (14, -14, 32), (20, 20, 24), (-10, -20, 22)):
        p.ellipse(x, y, r, fill=p.round(0.4, 0.35, 0.62, ("#ffffff", 0.95), ("#eaf4ff", 0.7), ("#d5e8fa", 0)))
    p.save()
    chips = {
        "Paper": ("#e0a868", ((-20, -12), (16, -20), (22, 12), (-12, 18))), "Ice": ("#8fdcff", ((-6, -26), (18, -4), (4, 26), (-18, 4))),
        "Metal": ("#9db2cf", ((-22, -14), (20, -18), (14, 18), (-18, 14))), "Stone": ("#ffe0a6", ((-22, -6), (2, -22), (22, 2), (6, 20), (-16, 16))),
        "Leaf": ("#5fce3f", ((-24, 10), (-8, -20), (24, -18), (10, 16))),
    }
    for name, (hue, corners) in chips.items():
        p = sprite(f"Bit_{name}")
        p.plump(rounded(corners, 0.5 if name == "Leaf" else 0.16), hue, 3.5)
        p.save()
    p = sprite("Bit_Link")
    p.path(pill(-18, -9, 36, 18, 9), stroke="#39466e", width=14)
    p.path(pill(-18, -9, 36, 18, 9), stroke="#c4d3e6", width=7)
    p.save()
    p = sprite("Aim", 160)
    for hue, width in (("#ffffff", 18), (CORAL, 9)):
        p.ellipse(0, 0, 50, stroke=hue, width=width)
        p.path("M0-72V-46M0 46V72M-72 0H-46M46 0H72", stroke=hue, width=width)
    p.save()
    p = sprite("Burst", 256)
    p.glow(0, 0, 126, "#ffe27a", 0.9)
    p.path(star_path(0, 0, 120, 62, 12), "#ffd23c", opacity=0.8)
    p.path(star_path(0, 0, 84, 46, 12, 15), "#fff7cf")
    p.save()
    p = sprite("Spring", 96)
    p.path(star_path(0, 2, 44, 22), "#fff3a0", "#f79a1a", 4)
    p.save()
    p = Picture("Board/Effect/Cell_Glow", 160, 160, (48, 48, 48, 48))
    for grow, alpha in ((0, 0.1), (4, 0.14), (8, 0.2), (12, 0.35)):
        p.rect(grow, grow, 160 - grow * 2, 160 - grow * 2, 36 - grow, "#fff3a0", opacity=alpha)
    p.save()


def draw():
    hud()
    slots()
    cash_signs()
    guide()
    effects()
