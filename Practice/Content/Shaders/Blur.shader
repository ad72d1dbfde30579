shader brevik/UI/Blur
// Blurs pictures: pass 0 halves the size, passes 1 and 2 blur vertically and horizontally. The radius is in pixels.
uniform float _Parameter = 1;

vec4 Smear(vec2 direction) {
    vec2 step = direction * _MainTexSize.xy * _Parameter;
    vec4 sum = texture(_MainTex, uv) * 0.2270270;
    sum += (texture(_MainTex, uv + step * 1.3846154) + texture(_MainTex, uv - step * 1.3846154)) * 0.3162162;
    sum += (texture(_MainTex, uv + step * 3.2307692) + texture(_MainTex, uv - step * 3.2307692)) * 0.0702703;
    return sum;
}

pass
vec4 Pixel() {
    vec2 step = _MainTexSize.xy * 0.5;
    return (texture(_MainTex, uv + step) + texture(_MainTex, uv - step) +
            texture(_MainTex, uv + vec2(step.x, -step.y)) + texture(_MainTex, uv + vec2(-step.x, step.y))) * 0.25;
}

pass
vec4 Pixel() { return Smear(vec2(0.0, 1.0)); }

pass
vec4 Pixel() { return Smear(vec2(1.0, 0.0)); }
