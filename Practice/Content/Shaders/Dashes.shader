shader UI/Dashes
// A dashed line along the longer side of its picture; the dashes may wander.
uniform float _Length = 14;
uniform float _Speed = 0;

vec4 Pixel() {
    // The part grows slower along the longer side.
    float along = (fwidth(part.x) < fwidth(part.y) ? place.x : place.y) - _Time * _Speed;
    float dash = abs(fract(along / (2.0 * _Length)) - 0.5) * 2.0 * _Length;
    return texture(_MainTex, uv) * color * clamp(dash - _Length * 0.5 + 0.5, 0.0, 1.0);
}
