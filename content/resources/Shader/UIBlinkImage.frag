// A band of light that passes over the picture.
uniform float _CurrentOffset; // 2: it is about to enter on the left; 1: it has left on the right

vec4 Paint() {
    vec4 color = Picture(uv) * tint;
    vec2 at = Place();
    float band = 1.35 - 1.7 * (_CurrentOffset - 1.0); // where it stands, in widths of the picture
    float light = 1.0 - smoothstep(0.04, 0.16, abs(at.x + (at.y - 0.5) * 0.25 - band));
    color.rgb = min(color.rgb + color.a * light * 0.6, color.a);
    return color;
}
