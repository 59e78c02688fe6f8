// Covers everything but one shape, given as parts of the screen's width and height.
uniform float _CenterX, _CenterY;
uniform float _Width, _Height; // half of them
uniform float _Radio;          // the screen's height to its width
uniform float _Shape;          // 1 rectangle, 2 circle, 3 rectangle with round corners
uniform float _Radium;         // of these corners
uniform float _CheckEdge;      // above 0: the hole shows inside the edge only
uniform vec4 _Edge;            // left, bottom, right, top

vec4 Paint() {
    vec2 square = vec2(1.0, _Radio); // turns parts of the screen into equal lengths
    vec2 at = abs(viewport - vec2(_CenterX, _CenterY)) * square;
    vec2 size = vec2(_Width, _Height) * square;
    float corner = _Shape > 2.5 ? min(_Radium, min(size.x, size.y)) : 0.0;
    vec2 beyond = at - size + corner;
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - corner;
    if (_Shape > 1.5 && _Shape < 2.5) distance = length(at) - max(size.x, size.y);
    float cover = _Shape < 0.5 ? 1.0 : smoothstep(-0.002, 0.002, distance);
    bool isInEdge = all(greaterThan(viewport, _Edge.xy)) && all(lessThan(viewport, _Edge.zw));
    if (_CheckEdge > 0.0 && !isInEdge) cover = 1.0;
    return Picture(uv) * tint * cover;
}
