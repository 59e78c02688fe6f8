// Covers everything outside a circle in the middle of the screen.
uniform float _Radium; // 0.46: the whole screen is free; below 0: all is covered

vec4 Paint() {
    float away = 0.9 * length(canvas) / length(viewSize);
    return Picture(uv) * tint * smoothstep(_Radium - 0.004, _Radium + 0.004, away);
}
