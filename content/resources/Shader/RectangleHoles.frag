// Covers everything but up to 20 rectangles, in canvas units from the middle of the screen.
uniform vec4 centerList[20]; // z is the radius of its corners
uniform float _rectWidth[20]; // half of it
uniform float _rectHeight[20];
uniform float _TransitionRange; // the soft edge around a hole, as a part of its height

vec4 Paint() {
    float hole = 0.0;
    for (int i = 0; i < 20; ++i) {
        float corner = centerList[i].z;
        vec2 beyond = abs(canvas - centerList[i].xy) - vec2(_rectWidth[i], _rectHeight[i]) + corner;
        float soft = clamp(_TransitionRange * _rectHeight[i], 1.5, 12.0);
        hole = max(hole, 1.0 - smoothstep(0.0, soft, length(max(beyond, 0.0)) - corner));
    }
    return Picture(uv) * tint * (1.0 - hole);
}
