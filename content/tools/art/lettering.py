"""Words as outlines, because the game's picture reader has no text."""
import functools
import math

from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.svgPathPen import SVGPathPen
from fontTools.pens.transformPen import TransformPen
from fontTools.ttLib import TTFont

from kit import INK, Picture, number

TITLE_FONT = "/usr/share/fonts/opentype/cherrybomb/CherryBomb-Regular.otf"  # Debian: fonts-cherrybomb


@functools.cache
def _font():
    font = TTFont(TITLE_FONT)
    return font.getGlyphSet(), font.getBestCmap(), font["head"].unitsPerEm


def width_of(text, size, gap=0.0):
    glyphs, names, em = _font()
    return sum(glyphs[names[ord(c)]].width * size / em + gap * size for c in text) - gap * size


def word_path(text, size, x, y, gap=0.0, bow=0.0):
    """The outline of text centred on x with its baseline at y; bow lifts the middle of the word in an arc."""
    glyphs, names, em = _font()
    scale, total = size / em, width_of(text, size, gap)
    pen_x, parts = x - total / 2, []
    for c in text:
        glyph = glyphs[names[ord(c)]]
        advance = glyph.width * scale
        along = (pen_x + advance / 2 - x) / (total / 2)
        turn = math.radians(bow * along * 0.9)
        lift = bow * (1 - along * along) * total / 460
        cos, sin = math.cos(turn) * scale, math.sin(turn) * scale
        centre = pen_x + advance / 2
        half = glyph.width / 2
        pen = SVGPathPen(glyphs, ntos=number)
        glyph.draw(TransformPen(pen, (cos, sin, sin, -cos, centre - half * cos, y - lift - half * sin)))
        parts.append(pen.getCommands())
        pen_x += advance + gap * size
    return "".join(parts)


def cap_height(size):
    glyphs, names, em = _font()
    pen = BoundsPen(glyphs)
    glyphs[names[ord("H")]].draw(pen)
    return pen.bounds[3] * size / em


def letter(picture, text, size, x, y, face=("#ffffff", "#fff0c9"), edge=INK, line=0.1, gap=0.045, bow=0.0):
    """The game's lettering: pale face, one thick outline, and the outline again below as a solid drop."""
    d = word_path(text, size, x, y, gap, bow)
    with picture.at(0, size * 0.07):
        picture.path(d, edge, edge, size * line * 2)
    picture.path(d, edge, edge, size * line * 2)
    picture.path(d, picture.down(*face))


def word_picture(name, text, size, **look):
    """A language picture cut to its word, with the outline and drop inside its frame."""
    pad = size * 0.13
    width = math.ceil(width_of(text, size, look.get("gap", 0.045)) + pad * 2)
    tall = cap_height(size)
    below = size * 0.24 if any(c in "gjpqy,Q" for c in text) else size * 0.02
    height = math.ceil(tall + below + pad * 2 + size * 0.09)
    picture = Picture(f"UI/Language/{name}", width, height)
    letter(picture, text, size, width / 2, pad + tall + size * 0.02, **look)
    picture.save()
