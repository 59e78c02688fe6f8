"""White shapes of light that effects tint: one picture serves all colours."""

import math

from kit import Picture, rounded, star_path


def sprite(name, width, height=None):
    height = height or width
    return Picture(f"Board/Effect/{name}", width, height, view=(-width / 2, -height / 2, width, height))


def draw():
    p = sprite("Glow", 128)
    p.ellipse(0, 0, 63, fill=p.round(0.5, 0.5, 0.5, ("#ffffff", 1, 0), ("#ffffff", 0.62, 0.3), ("#ffffff", 0.22, 0.62),
                                     ("#ffffff", 0, 1)))
    p.save()
    # A wave that spreads: sharp outside, soft inside.
    p = sprite("Ring", 256)
    p.ellipse(0, 0, 126, fill=p.round(0.5, 0.5, 0.5, ("#ffffff", 0, 0.55), ("#ffffff", 0.35, 0.8), ("#ffffff", 1, 0.92),
                                      ("#ffffff", 0, 1)))
    p.save()
    p = sprite("Twinkle", 96)
    p.ellipse(0, 0, 46, fill=p.round(0.5, 0.5, 0.5, ("#ffffff", 0.7, 0), ("#ffffff", 0.16, 0.5), ("#ffffff", 0, 1)))
    p.path(star_path(0, 0, 47, 8, 4), "#ffffff")
    p.save()
    # A head with a tail, flying to the right.
    p = sprite("Comet", 256, 64)
    p.path("M-126 0C-60-8 20-28 96-26C116-24 126-12 126 0C126 12 116 24 96 26C20 28-60 8-126 0Z",
           p.across(("#ffffff", 0), ("#ffffff", 0.25, 0.45), ("#ffffff", 0.9, 0.8), ("#ffffff", 1)))
    p.ellipse(96, 0, 20, fill="#ffffff")
    p.save()
    # Stretched over a row or a column.
    p = sprite("Ray", 256, 64)
    for half, alpha in ((30, 0.16), (23, 0.22), (15, 0.34), (8, 0.9)):
        p.rect(-128, -half, 256, half * 2, 0, p.across(("#ffffff", 0), ("#ffffff", alpha, 0.12), ("#ffffff", alpha, 0.88),
                                                       ("#ffffff", 0)))
    p.save()
    # The floor that an explosion takes: cells light up, the rim most of all.
    p = sprite("Floor", 256)
    p.rect(-126, -126, 252, 252, 26, "#ffffff", opacity=0.8)
    for grow, alpha in ((0, 0.5), (5, 0.4), (10, 0.2)):
        p.rect(-122 + grow, -122 + grow, 244 - grow * 2, 244 - grow * 2, 24 - grow, stroke="#ffffff", width=7, opacity=alpha)
    p.save()
    p = sprite("Floor_Round", 256)
    p.ellipse(0, 0, 126, fill="#ffffff", opacity=0.8)
    for r, alpha in ((122, 0.5), (117, 0.4), (112, 0.2)):
        p.ellipse(0, 0, r, stroke="#ffffff", width=7, opacity=alpha)
    p.save()
    # As high as a cell when it is as long as four; stretched over a row.
    p = sprite("Floor_Band", 256, 64)
    p.rect(-128, -32, 256, 64, 0, "#ffffff", opacity=0.8)
    for y in (-32, 26):
        p.rect(-128, y, 256, 6, 0, "#ffffff", opacity=0.5)
    p.save()
    p = sprite("Bubble", 96)
    p.ellipse(0, 0, 45, fill=p.round(0.5, 0.5, 0.5, ("#ffffff", 0.05, 0), ("#ffffff", 0.12, 0.7), ("#ffffff", 0.75, 0.94), ("#ffffff", 0.3, 1)))
    p.shine(-17, -19, 13, 7)
    p.ellipse(16, 20, 4, fill="#ffffff", opacity=0.7)
    p.save()
    # Soft enough that the lobes of one don't show, and uneven enough that several make a cloud.
    p = sprite("Smoke", 128)
    for x, y, r in ((0, 0, 50), (-16, -10, 40), (15, -15, 36), (18, 12, 40), (-12, 17, 38)):
        p.ellipse(x, y, r, fill=p.round(0.46, 0.42, 0.54, ("#ffffff", 0.62, 0), ("#ffffff", 0.4, 0.45), ("#ffffff", 0, 1)))
    p.save()
    # Around a piece that was chosen.
    p = sprite("Frame", 160)
    for width, alpha in ((20, 0.25), (13, 0.6), (7, 1)):
        p.rect(-66, -66, 132, 132, 30, stroke="#ffffff", width=width, opacity=alpha)
    p.save()
    p = sprite("Bit_Shell", 64)
    p.plump(rounded(((-24, 4), (-6, -20), (22, -10), (14, 12), (-8, 20)), 0.3), "#9a5a34", 3.5)
    p.save()
