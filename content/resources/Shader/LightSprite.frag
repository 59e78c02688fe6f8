// Brightens the picture evenly: the pulse of the board while it waits for a move.
uniform float _LightIntensity; // 0 to 0.05

vec4 Paint() {
    vec4 color = Picture(uv) * tint;
    color.rgb = min(color.rgb + color.a * _LightIntensity * 3.0, color.a);
    return color;
}
