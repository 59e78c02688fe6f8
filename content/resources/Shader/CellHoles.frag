// Covers everything but up to 20 cells of the board, whose common outline has round corners. In canvas units from
// the middle of the screen.
uniform float _Range;              // half a cell's width
uniform vec4 _Pos[20];             // the cells' centres; those below -10000 are none, nor are any after them
uniform vec4 _Parameter[20];       // grows a cell to the left, top, right and bottom
uniform vec4 _ParameterAngle[20];  // top left, top right, bottom right, bottom left: 1 outer corner, -1 inner, 0 none

vec4 Paint() {
    float radius = _Range * 0.45;
    float hole = 0.0;
    for (int i = 0; i < 20 && _Pos[i].x > -10000.0; ++i) {
        vec2 at = canvas - _Pos[i].xy;
        vec4 grow = _Parameter[i];
        vec2 size = _Range + (at.x < 0.0 ? vec2(grow.x, 0.0) : vec2(grow.z, 0.0)) + (at.y < 0.0 ? vec2(0.0, grow.w) : vec2(0.0, grow.y));
        vec2 beyond = abs(at) - size; // from the nearest corner, outwards
        vec4 corners = _ParameterAngle[i];
        float corner = at.y > 0.0 ? (at.x < 0.0 ? corners.x : corners.y) : (at.x < 0.0 ? corners.w : corners.z);
        float distance = length(max(beyond, 0.0));
        if (corner > 0.5 && beyond.x > -radius && beyond.y > -radius) distance = length(beyond + radius) - radius;
        if (corner < -0.5 && beyond.x > 0.0 && beyond.y > 0.0 && beyond.x < radius && beyond.y < radius) {
            distance = radius - length(radius - beyond);
        }
        hole = max(hole, 1.0 - smoothstep(0.0, 1.5, distance));
    }
    return Picture(uv) * tint * (1.0 - hole);
}
