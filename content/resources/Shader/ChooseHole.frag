// Covers everything but a circle or a rectangle with round corners, in canvas units from the middle of the screen.
uniform vec4 _Center;
uniform vec4 _RectangleSize; // half the width and height; without it, a circle
uniform float _Radius;

vec4 Paint() {
    bool isCircle = _RectangleSize.x <= 0.0;
    float corner = isCircle ? _Radius : min(24.0, min(_RectangleSize.x, _RectangleSize.y));
    vec2 beyond = abs(canvas - _Center.xy) - (isCircle ? vec2(0.0) : _RectangleSize.xy - corner);
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - corner;
    return Picture(uv) * tint * smoothstep(-1.5, 1.5, distance);
}
