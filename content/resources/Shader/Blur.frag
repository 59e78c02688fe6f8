// What lies below, out of focus and tinted.
uniform float _Size; // 5 for the backdrop of a dialog

vec4 Paint() {
    // Points on a spiral cover a disc evenly; the nearer ones count more.
    const int kPoints = 32;
    vec3 sum = vec3(0.0);
    float weights = 0.0;
    for (int i = 0; i < kPoints; ++i) {
        float distance = sqrt((float(i) + 0.5) / float(kPoints));
        float angle = float(i) * 2.39996;
        vec2 offset = vec2(cos(angle), sin(angle)) * distance * _Size * 4.0;
        float weight = exp(-2.0 * distance * distance);
        sum += Backdrop(viewport + offset / viewSize).rgb * weight;
        weights += weight;
    }
    return vec4(sum / weights, 1.0) * tint;
}
