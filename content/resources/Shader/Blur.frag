// What lies below, out of focus and tinted.
uniform float _Size; // 5 for the backdrop of a dialog

vec4 Paint() {
    // The backdrop is soft already, so few points are enough.
    vec2 far = 1.6 * _Size / viewSize;
    vec3 sum = 4.0 * Backdrop(viewport).rgb;
    sum += 2.0 * (Backdrop(viewport + vec2(far.x, 0.0)).rgb + Backdrop(viewport - vec2(far.x, 0.0)).rgb +
                  Backdrop(viewport + vec2(0.0, far.y)).rgb + Backdrop(viewport - vec2(0.0, far.y)).rgb);
    sum += Backdrop(viewport + far).rgb + Backdrop(viewport - far).rgb +
           Backdrop(viewport + vec2(far.x, -far.y)).rgb + Backdrop(viewport + vec2(-far.x, far.y)).rgb;
    return vec4(sum / 16.0, 1.0) * tint;
}
