// Covers everything but one circle, given in canvas units from the middle of the screen.
uniform float _Silder; // the radius
uniform vec4 _Center;

vec4 Paint() {
    return Picture(uv) * tint * smoothstep(_Silder - 2.0, _Silder, length(canvas - _Center.xy));
}
