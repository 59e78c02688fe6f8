// For what is switched off or not yet reached.
vec4 Paint() {
    vec4 color = Picture(uv) * tint;
    float light = dot(color.rgb, vec3(0.3, 0.59, 0.11));
    return vec4(mix(color.rgb, vec3(light), 0.9), color.a);
}
