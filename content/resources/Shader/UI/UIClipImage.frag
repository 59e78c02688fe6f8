// Covers everything but a circle that closes in on its target, in canvas units from the middle of the screen.
uniform vec4 _Center;
uniform vec4 _Offset;
uniform float _Silder; // the radius

vec4 Paint() {
    float away = length(canvas - _Center.xy - _Offset.xy);
    return Picture(uv) * tint * smoothstep(_Silder - 2.0, _Silder + 2.0, away);
}
