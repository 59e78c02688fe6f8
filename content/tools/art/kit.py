"""Drawing kit: writes SVG within what the game's picture reader understands.

The reader knows paths, basic shapes, groups, transforms, gradients and opacity. It has no text,
filters, clips, masks or reuse of symbols, so depth comes from stacked shapes and soft gradients.
"""
import contextlib
import math
import pathlib

RESOURCES = pathlib.Path(__file__).resolve().parents[2] / "resources"

# The palette. README.md explains where each colour belongs.
INK = "#5a2350"
CREAM = "#fff6df"
SAND = "#ffe6b8"
HONEY = "#ffc23d"
CORAL = "#ff6a5c"
LEAF = "#5fce3f"
SKY = "#36b2f2"
BERRY = "#a65cf0"
STONE = "#b9b3c4"
WOOD = "#c98148"

PIECES = {1: "#f93b4e", 2: "#ffc51e", 3: "#58cb36", 4: "#b14df0", 5: "#2b9dfb"}


def _rgb(colour):
    return [int(colour[i:i + 2], 16) for i in (1, 3, 5)]


def mix(a, b, t):
    """The colour that lies t of the way from a to b."""
    return "#" + "".join(f"{round(x + (y - x) * t):02x}" for x, y in zip(_rgb(a), _rgb(b)))


def lit(colour, t=0.4):
    return mix(colour, "#fffbe0", t)


def deep(colour, t=0.3):
    """Shade leans to a rich neighbour hue instead of black, which keeps shadows alive."""
    r, g, b = _rgb(colour)
    if min(r, g, b) > 170:
        return mix(colour, "#e07a3c" if r > b + 8 else "#5a5f9a", t)
    if g > r and g >= b:
        return mix(colour, "#06513f", t)
    if r > b + 60 and g > b + 40:
        return mix(colour, "#96300c", t)
    return mix(colour, "#2a1a86" if b > r + 60 else "#55104f", t)


def outline(colour):
    return deep(colour, 0.58)


def number(value):
    text = f"{value:.1f}".rstrip("0").rstrip(".")
    return "0" if text in ("-0", "") else text


class Picture:
    """One SVG file. Later shapes lie on top of earlier ones."""

    def __init__(self, name, width, height, border=None, view=None):
        self.name, self.width, self.height, self.border = name, width, height, border
        self.view = view or (0, 0, width, height)
        self.paints, self.body, self.depth = {}, [], 1

    # Paints, in percent of the shape's box: the game's reader takes plain fractions for pixels. It also keeps radial
    # gradients circular in an oblong shape, so glow() draws a circle and squashes it. A stop is
    # "#rrggbb" or ("#rrggbb", opacity) or ("#rrggbb", opacity, offset).
    def _gradient(self, kind, geometry, stops):
        lines = []
        for i, stop in enumerate(stops):
            colour, alpha, at = (stop if isinstance(stop, tuple) else (stop,)) + (1, None)[
                (len(stop) - 1 if isinstance(stop, tuple) else 0):]
            at = i / (len(stops) - 1) if at is None else at
            solid = "" if alpha == 1 else f' stop-opacity="{alpha:g}"'
            lines.append(f'<stop offset="{at:.3g}" stop-color="{colour}"{solid}/>')
        key = f"{kind} {geometry}>{''.join(lines)}"
        ident = self.paints.setdefault(key, f"p{len(self.paints) + 1}")
        return f"url(#{ident})"

    def down(self, *stops):
        return self._gradient("linearGradient", 'x1="0%" y1="0%" x2="0%" y2="100%"', stops)

    def across(self, *stops):
        return self._gradient("linearGradient", 'x1="0%" y1="0%" x2="100%" y2="0%"', stops)

    def slant(self, *stops):
        """From the top left, where the light stands, to the bottom right."""
        return self._gradient("linearGradient", 'x1="20%" y1="0%" x2="80%" y2="100%"', stops)

    def round(self, x, y, r, *stops):
        return self._gradient("radialGradient", f'cx="{x:.0%}" cy="{y:.0%}" r="{r:.0%}"', stops)

    # Shapes
    def _add(self, text):
        self.body.append("  " * self.depth + text)

    def _look(self, fill, stroke, width, opacity):
        look = f' fill="{fill}"'
        if stroke:
            look += f' stroke="{stroke}" stroke-width="{number(width)}" stroke-linejoin="round" stroke-linecap="round"'
        return look + ("" if opacity == 1 else f' opacity="{opacity:g}"')

    def path(self, d, fill="none", stroke=None, width=0, opacity=1):
        self._add(f'<path d="{d}"{self._look(fill, stroke, width, opacity)}/>')

    def ellipse(self, x, y, rx, ry=None, fill="none", stroke=None, width=0, opacity=1):
        ry = rx if ry is None else ry
        self._add(f'<ellipse cx="{number(x)}" cy="{number(y)}" rx="{number(rx)}" ry="{number(ry)}"'
                  f'{self._look(fill, stroke, width, opacity)}/>')

    def rect(self, x, y, w, h, r=0, fill="none", stroke=None, width=0, opacity=1):
        r = max(0, min(r, w / 2, h / 2))
        self._add(f'<rect x="{number(x)}" y="{number(y)}" width="{number(w)}" height="{number(h)}" rx="{number(r)}"'
                  f'{self._look(fill, stroke, width, opacity)}/>')

    @contextlib.contextmanager
    def at(self, x=0, y=0, scale=1, turn=0, flip=False):
        change = f"translate({number(x)} {number(y)})"
        if turn:
            change += f" rotate({number(turn)})"
        if scale != 1 or flip:
            change += f" scale({-scale if flip else scale:.4g} {scale:.4g})"
        self._add(f'<g transform="{change}">')
        self.depth += 1
        yield self
        self.depth -= 1
        self._add("</g>")

    @contextlib.contextmanager
    def stretched(self, x, y):
        self._add(f'<g transform="scale({x:.4g} {y:.4g})">')
        self.depth += 1
        yield self
        self.depth -= 1
        self._add("</g>")

    # The treatments that make the pictures one family
    def glow(self, x, y, r, colour="#ffffff", strength=1, ry=None):
        paint = self.round(0.5, 0.5, 0.5, (colour, strength), (colour, strength * 0.35, 0.5), (colour, 0))
        squash = "" if ry in (None, r) else f" scale(1 {ry / r:.4g})"
        self._add(f'<circle r="{number(r)}" transform="translate({number(x)} {number(y)}){squash}" fill="{paint}"/>')

    def shadow(self, x, y, rx, ry, strength=0.3, colour=INK):
        self.glow(x, y, rx, colour, strength, ry)

    def plump(self, d, colour, line=5, gloss=0.75, edge=None):
        """A rounded, glossy body: outline, lit gradient, warm bounce below, soft light at the top left."""
        edge = edge or outline(colour)
        if line:
            self.path(d, edge, edge, line * 2)
        self.path(d, self.slant(lit(colour, 0.28), colour, deep(colour, 0.24)))
        self.path(d, self.round(0.62, 0.98, 0.42, (lit(colour, 0.5), 0.55), (lit(colour, 0.5), 0)))
        shine = lit(colour, 0.82)
        self.path(d, self.round(0.3, 0.2, 0.46, (shine, gloss), (shine, 0)))

    def shine(self, x, y, rx, ry, turn=-35, strength=0.9):
        with self.at(x, y, turn=turn):
            self.ellipse(0, 0, rx, ry, "#ffffff", opacity=strength)

    def save(self):
        file = RESOURCES / f"{self.name}.svg"
        file.parent.mkdir(parents=True, exist_ok=True)
        border = f' data-border="{" ".join(map(str, self.border))}"' if self.border else ""
        view = " ".join(number(v) for v in self.view)
        out = [f'<svg xmlns="http://www.w3.org/2000/svg" width="{self.width}" height="{self.height}" '
               f'viewBox="{view}"{border}>']
        if self.paints:
            out.append("  <defs>")
            for paint, ident in self.paints.items():
                kind, rest = paint.split(" ", 1)
                out.append(f'    <{kind} id="{ident}" {rest}</{kind}>')
            out.append("  </defs>")
        file.write_text("\n".join(out + self.body + ["</svg>", ""]))


def star_path(x, y, outer, inner, points=5, turn=0.0):
    """A star whose tips are rounded by curving through the midpoints of its edges."""
    corners = []
    for i in range(points * 2):
        r = inner if i % 2 else outer
        a = math.radians(turn - 90 + i * 180 / points)
        corners.append((x + r * math.cos(a), y + r * math.sin(a)))
    return rounded(corners, 0.5)


def rounded(corners, amount=0.4):
    """A closed outline through the corners, each softened by the given share of its edges (up to 0.5)."""
    d, n = [], len(corners)
    for i, (x, y) in enumerate(corners):
        (px, py), (qx, qy) = corners[i - 1], corners[(i + 1) % n]
        a = (x + (px - x) * amount, y + (py - y) * amount)
        b = (x + (qx - x) * amount, y + (qy - y) * amount)
        d.append(f"{'L' if d else 'M'}{number(a[0])} {number(a[1])}"
                 f"Q{number(x)} {number(y)} {number(b[0])} {number(b[1])}")
    return "".join(d) + "Z"


def pill(x, y, w, h, r):
    """A rounded rectangle as a path, for the treatments that take one."""
    r = min(r, w / 2, h / 2)
    k = r * 0.45
    n = number
    return (f"M{n(x + r)} {n(y)}H{n(x + w - r)}C{n(x + w - k)} {n(y)} {n(x + w)} {n(y + k)} {n(x + w)} {n(y + r)}"
            f"V{n(y + h - r)}C{n(x + w)} {n(y + h - k)} {n(x + w - k)} {n(y + h)} {n(x + w - r)} {n(y + h)}"
            f"H{n(x + r)}C{n(x + k)} {n(y + h)} {n(x)} {n(y + h - k)} {n(x)} {n(y + h - r)}"
            f"V{n(y + r)}C{n(x)} {n(y + k)} {n(x + k)} {n(y)} {n(x + r)} {n(y)}Z")
