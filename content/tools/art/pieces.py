"""The five pieces that fill the board, each drawn around (0, 0) in a frame of 128 units."""
import math

from kit import PIECES, Picture, deep, lit, mix, number, outline, rounded, star_path


def strawberry(p):
    red = PIECES[1]
    p.plump("M0 55C-14 55-50 22-51-8C-52-32-32-43 0-40C32-43 52-32 51-8C50 22 14 55 0 55Z", red)
    for x, y in ((-28, -4), (-9, 8), (12, -6), (31, 6), (-17, 25), (4, 31), (20, 22)):
        with p.at(x, y, turn=-x * 0.4):
            p.ellipse(0, 1.4, 3.4, 5, deep(red, 0.4))
            p.ellipse(0, 0, 3.1, 4.4, "#ffe27a")
    leaf = "M0-27C-9-19-18-19-24-24C-31-22-39-24-43-31C-34-33-27-38-18-43C-9-49-3-49 0-48C3-49 9-49 18-43C27-38 34-33 43-31C39-24 31-22 24-24C18-19 9-19 0-27Z"
    p.plump(leaf, "#5cc43a", 4, 0.5)
    p.path("M0-45C1-51 3-55 8-58", stroke=outline("#5cc43a"), width=13)
    p.path("M0-45C1-51 3-55 8-58", stroke="#8bdc55", width=6)
    p.shine(-33, -11, 5, 9, 25)


def star(p):
    gold = PIECES[2]
    d = star_path(0, 4, 74, 40)
    p.plump(d, gold, 5, 0.85, "#b5560d")
    p.path(star_path(0, 2, 47, 25), p.slant(("#fff6a8", 0.85), ("#ffdf45", 0.15)))
    p.shine(-11, -35, 4.5, 9, 20)
    p.shine(-17, -22, 3, 3, 0)


def apple(p):
    green = PIECES[3]
    p.path("M3-30C2-42 6-50 13-56", stroke="#5c3320", width=14)
    p.path("M3-30C2-42 6-50 13-56", stroke="#a9683c", width=6)
    p.plump("M0-31C-14-43-52-42-53-4C-53 27-32 55-13 54C-6 54-4 51 0 51C4 51 6 54 13 54C32 55 53 27 53-4C52-42 14-43 0-31Z",
            green)
    p.path("M-15-31C-6-25 6-25 15-31C9-20-9-20-15-31Z", deep(green, 0.4), opacity=0.7)
    p.plump("M12-38C14-54 30-60 48-55C46-40 31-30 12-38Z", "#2fae58", 4, 0.55)
    p.shine(-35, -14, 6, 12, 28)
    p.shine(-39, 6, 3.5, 4.5, 10)


def blossom(p):
    violet = PIECES[4]
    edge = outline(violet)
    spots = [(35 * math.sin(math.radians(a)), -35 * math.cos(math.radians(a)) + 1) for a in range(0, 360, 60)]
    for x, y in spots:
        p.ellipse(x, y, 27, fill=edge)
    for x, y in spots:
        shade = mix(lit(violet, 0.25), deep(violet, 0.18), (x + 2 * y + 80) / 160)
        p.ellipse(x, y, 22, fill=p.round(0.4, 0.35, 0.7, lit(shade, 0.45), shade, deep(shade, 0.2)))
    p.ellipse(0, 1, 33, fill=p.round(0.5, 0.5, 0.5, (deep(violet, 0.45), 0.8), (deep(violet, 0.3), 0.5, 0.6), (violet, 0)))
    p.ellipse(0, 1, 19, fill="#a14d1b")
    p.ellipse(0, 0, 15.5, fill=p.round(0.35, 0.3, 0.75, "#fff3a0", "#ffcb30", "#f08a1c"))
    p.shine(-6, -5, 3, 4.5, 35)
    p.shine(-36, -24, 4.5, 8, 35)
    p.shine(-8, -47, 4.5, 7, 65)


def drop(p):
    blue = PIECES[5]
    p.plump("M5-57C14-41 46-12 46 15C46 40 25 56 0 56C-25 56-46 40-46 15C-46-12-14-41-5-57C-2-62 2-62 5-57Z", blue, 5, 0.7)
    p.path("M-31 19C-29 34-16 44 0 45C-18 50-37 39-36 20C-36 15-31 14-31 19Z", "#c8f4ff", opacity=0.55)
    p.shine(-21, -10, 6, 14, 28)
    p.shine(-30, 9, 3.5, 4.5, 10)


DRAWINGS = {1: strawberry, 2: star, 3: apple, 4: blossom, 5: drop}


def draw():
    for colour, drawing in DRAWINGS.items():
        p = Picture(f"Board/Piece_{colour}", 128, 128, view=(-64, -64, 128, 128))
        with p.at(0, 1, 0.92):
            drawing(p)
        p.save()
