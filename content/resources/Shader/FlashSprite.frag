// A slanted band of light that sweeps through the world and shows on the pictures it passes.
uniform float _WorldPosX; // where it crosses the height 0
uniform float _Width;     // half of it, in the world
uniform float _Angle;     // degrees from upright
uniform float _Intensity;
uniform float _L; // how much of the band is soft edge

vec4 Paint() {
    vec4 color = Picture(uv) * tint;
    float angle = radians(_Angle);
    float away = abs(dot(world.xy - vec2(_WorldPosX, 0.0), vec2(cos(angle), sin(angle)))) / max(_Width, 0.001);
    float light = 1.0 - smoothstep(1.0 - _L, 1.0, away);
    color.rgb = min(color.rgb + color.a * light * _Intensity * 3.0, color.a);
    return color;
}
