// What stands on a grey button: white stays, all else turns to the button's own dark tone.
vec4 Paint() {
    vec4 color = Picture(uv) * tint;
    float light = dot(color.rgb, vec3(0.3, 0.59, 0.11)) / max(color.a, 0.001);
    vec3 dark = vec3(0.435, 0.42, 0.576);
    return vec4(mix(dark, vec3(1.0), smoothstep(0.35, 1.0, light)) * color.a, color.a);
}
