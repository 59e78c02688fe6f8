"""The parasol: the game's mark, the heart of the home scene, and the power piece of the board."""
import math

from kit import CORAL, CREAM, deep, lit, mix, number, outline


def canopy(p, r, height, colours=(CORAL, CREAM), line=6, panels=7):
    """A dome of width 2r whose hem hangs around y = 0."""
    edge = outline(CORAL)
    hem = []
    for i in range(panels + 1):
        a = math.pi * i / panels
        hem.append((-r * math.cos(a), r * 0.11 * math.sin(a)))
    n = number
    parts, whole = [], []
    for (x0, y0), (x1, y1) in zip(hem, hem[1:]):
        sag = r * 0.13
        rib_out = f"C{n(x0 * 0.45)} {n(-height)} {n(x0)} {n(-height * 0.62)} {n(x0)} {n(y0)}"
        scallop = f"C{n(x0 + (x1 - x0) * 0.2)} {n(y0 + sag)} {n(x0 + (x1 - x0) * 0.8)} {n(y1 + sag)} {n(x1)} {n(y1)}"
        rib_in = f"C{n(x1)} {n(-height * 0.62)} {n(x1 * 0.45)} {n(-height)} 0 {n(-height)}Z"
        parts.append(f"M0 {n(-height)}{rib_out}{scallop}{rib_in}")
    p.path("".join(parts), edge, edge, line * 2)
    for i, d in enumerate(parts):
        colour = colours[i % len(colours)]
        toward_shade = i / (panels - 1)
        base = mix(lit(colour, 0.16), deep(colour, 0.16), toward_shade)
        p.path(d, p.down(lit(base, 0.3), base, deep(base, 0.12)), mix(edge, colour, 0.35), line * 0.35)
    with p.at(-r * 0.42, -height * 0.66, turn=-38):
        p.ellipse(0, 0, r * 0.2, r * 0.055, "#ffffff", opacity=0.8)
    p.ellipse(-r * 0.67, -height * 0.36, r * 0.035, r * 0.05, "#ffffff", opacity=0.8)
    p.path(f"M0 {n(-height - r * 0.02)}V{n(-height - r * 0.1)}", stroke=edge, width=r * 0.1 + line * 2)
    p.path(f"M0 {n(-height - r * 0.02)}V{n(-height - r * 0.1)}", stroke="#ffc933", width=r * 0.1)


def underside(p, r):
    """The shaded inside that shows below the hem."""
    with p.at(0, r * 0.02):
        p.ellipse(0, 0, r * 0.96, r * 0.12, "#8f2647")


def pole(p, r, length, line=6, hook=True):
    d = f"M0 {number(-r * 0.2)}V{number(length)}"
    if hook:
        d += f"C0 {number(length + r * 0.3)} {number(r * 0.34)} {number(length + r * 0.3)} {number(r * 0.34)} {number(length)}"
    p.path(d, stroke="#6e3426", width=r * 0.085 + line * 2)
    p.path(d, stroke="#e6a25c", width=r * 0.085)
