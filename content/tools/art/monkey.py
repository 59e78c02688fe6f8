"""The monkey who lives in the grove: on the home screen, and as a special piece of the board."""
from kit import deep, lit, outline

FUR = "#b5653a"
SKIN = "#ffd3a0"


def head(p, mood="happy"):
    """A face about 120 wide, centred on (0, 0)."""
    edge = outline("#a5502c")
    for flip in (False, True):
        with p.at(0, 0, flip=flip):
            p.ellipse(49, 2, 20, 21, edge)
            p.ellipse(49, 2, 15.5, 16.5, FUR)
            p.ellipse(50, 3, 9.5, 10.5, "#ffb48a")
    p.path("M-4-52C-10-64 4-66 2-57C8-66 20-60 10-50Z", FUR, edge, 8)
    p.plump("M0-51C33-51 50-30 50-3C50 26 32 46 0 46C-32 46-50 26-50-3C-50-30-33-51 0-51Z", FUR, 5, 0.5, edge)
    p.path("M0-22C10-37 38-34 38-10C38-3 36 3 34 7C38 29 22 41 0 41C-22 41-38 29-34 7C-36 3-38-3-38-10C-38-34-10-37 0-22Z",
           p.down("#ffe2b8", SKIN, "#f8b983"))
    for x in (-17, 17):
        p.ellipse(x, -8, 9.5, 12, "#4a1f2d")
        p.ellipse(x - 3, -13, 4, 4.6, "#ffffff")
        p.ellipse(x + 3, -3, 2, 2.2, "#ffffff", opacity=0.8)
    p.ellipse(-27, 9, 7.5, 5, "#ff7f70", opacity=0.6)
    p.ellipse(27, 9, 7.5, 5, "#ff7f70", opacity=0.6)
    p.ellipse(0, 5, 5, 3.2, "#8a4427")
    if mood == "happy":
        p.path("M-15 14C-9 17 9 17 15 14C14 31 6 34 0 34C-6 34-14 31-15 14Z", "#8c2233")
        p.path("M-9 27C-5 23 5 23 9 27C6 33-6 33-9 27Z", "#ff7b7b")
    else:
        p.path("M-10 20C-5 25 5 25 10 20", stroke="#8c3a2b", width=4.5)


def eyelids(p):
    """Lie over the eyes of a head; (0, 0) is between them."""
    for x in (-17, 17):
        p.ellipse(x, 0, 11, 13.5, "#fddcaf")
        p.path(f"M{x - 9} 1C{x - 5} 7 {x + 5} 7 {x + 9} 1", stroke="#4a1f2d", width=4)


def sitting(p, shade="#14603f"):
    """The whole monkey, waving; the ground is at y = 150 and takes a shadow of its own deep colour."""
    edge = outline("#a5502c")
    p.shadow(4, 148, 100, 22, 0.7, shade)
    tail = "M38 128C92 138 104 96 82 78C68 68 56 84 68 92"
    p.path(tail, stroke=edge, width=23)
    p.path(tail, stroke=FUR, width=13)
    arm = "M34 66C68 66 86 42 86 14"
    p.path(arm, stroke=edge, width=30)
    p.path(arm, stroke=FUR, width=20)
    p.ellipse(87, 6, 17, 17, edge)
    p.ellipse(87, 6, 12, 12, SKIN)
    p.plump("M0 36C34 36 50 70 48 104C46 136 28 148 0 148C-28 148-46 136-48 104C-50 70-34 36 0 36Z", FUR, 5, 0.3, edge)
    p.ellipse(0, 104, 29, 35, p.down("#ffe2b8", "#fbc48e"))
    arm = "M-36 66C-56 84-50 108-28 110"
    p.path(arm, stroke=edge, width=29)
    p.path(arm, stroke=lit(FUR, 0.08), width=19)
    for x in (-31, 31):
        p.ellipse(x, 139, 26, 16, edge)
        p.ellipse(x, 138, 21, 11.5, SKIN)
    with p.at(0, 0, 1.08):
        head(p)
    p.path("M-30 53C-12 62 12 62 30 53L27 66C10 73-10 73-27 66Z", "#ff5f57", outline("#ff5f57"), 5)
    p.path("M8 62L28 84L8 88Z", deep("#ff5f57", 0.1), outline("#ff5f57"), 5)
