shader UI/Dashes
// Draws stepping stones along the longer side of the picture. They can move. Lengths are fractions of the shorter side.
uniform float _Length = 0.9;
uniform float _Gap = 0.5;
uniform float _Speed = 0;
uniform vec4 _Color = 1, 0.89, 0.66, 1;
uniform vec4 _Rim = 0.106, 0.11, 0.306, 1;

vec4 Pixel() {
    // `part` changes more slowly along the longer side.
    vec2 grows = fwidth(part);
    bool isTall = grows.y < grows.x;
    float ratio = isTall ? grows.x / grows.y : grows.y / grows.x;
    float along = (isTall ? part.y : part.x) * ratio - _Time * _Speed;
    float across = (isTall ? part.x : part.y) - 0.5;
    float cell = _Length + _Gap;
    float inCell = (fract(along / cell) - 0.5) * cell;
    // The signed distance to a rectangle with round corners, positive inside.
    const float corner = 0.3;
    vec2 beyond = abs(vec2(across, inCell)) - vec2(0.5, _Length * 0.5) + corner;
    float inside = corner - length(max(beyond, 0.0)) - min(max(beyond.x, beyond.y), 0.0);
    float pixel = max(isTall ? grows.x : grows.y, 0.001);
    vec4 stone = mix(_Rim, _Color, clamp((inside - 0.14) / pixel + 0.5, 0.0, 1.0));
    return stone * color * clamp(inside / pixel + 0.5, 0.0, 1.0);
}
