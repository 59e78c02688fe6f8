// Covers everything but one or two circles, given in canvas units from the middle of the screen.
uniform float _Slider; // the radius
uniform vec4 _Center;
uniform vec4 _Center2;
uniform float _UseSecondCircle;
uniform float _AlphaSlider; // how soft the edge is
uniform float _HalfLength;  // of a line instead of the centre, from left to right
uniform float _Flat;        // how much less than the radius it is from there to the edge

float Outside(vec2 center) {
    float soft = 2.0 + 40.0 * _AlphaSlider;
    vec2 way = canvas - center;
    way.x = max(abs(way.x) - _HalfLength, 0.0);
    return smoothstep(_Slider - soft, _Slider, length(way) + _Flat);
}

vec4 Paint() {
    float cover = Outside(_Center.xy);
    if (_UseSecondCircle > 0.5) cover = min(cover, Outside(_Center2.xy));
    return Picture(uv) * tint * cover;
}
