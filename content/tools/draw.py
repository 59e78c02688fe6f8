#!/usr/bin/env python3
"""Draws the game's pictures into content/resources. Run it after changing anything in content/tools/art.

    python3 content/tools/draw.py            every picture
    python3 content/tools/draw.py pieces ui  only these modules
"""
import importlib
import pathlib
import sys

sys.dont_write_bytecode = True
art = pathlib.Path(__file__).resolve().parent / "art"
sys.path.insert(0, str(art))

for module in sys.argv[1:] or sorted(file.stem for file in art.glob("*.py")):
    draw = getattr(importlib.import_module(module), "draw", None)
    if draw:
        draw()
