// Shows particles only inside a rectangle, in hundreds of canvas units from the middle of the screen.
uniform float _MinX, _MinY, _MaxX, _MaxY;

vec4 Paint() {
    vec2 at = canvas / 100.0;
    vec2 inside = step(vec2(_MinX, _MinY), at) * step(at, vec2(_MaxX, _MaxY));
    return Picture(uv) * tint * inside.x * inside.y;
}
