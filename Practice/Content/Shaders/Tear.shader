shader UI/Tear
// Tears a picture in two along a jagged line and moves the halves apart, the further the lower its opacity is.
float Jag(float t) {
    float cell = floor(t), at = fract(t);
    float from = fract(sin(cell * 12.9898) * 43758.5453), to = fract(sin((cell + 1.0) * 12.9898) * 43758.5453);
    return mix(from, to, at) - 0.5;
}

vec4 Pixel() {
    vec2 along = normalize(vec2(1.0, 0.45)), across = vec2(-along.y, along.x);
    float t = dot(place, along);
    float side = dot(place, across) - Jag(t / 55.0) * 60.0 - Jag(t / 17.0) * 14.0;
    float gap = (1.0 - color.a) * 1000.0;
    float inside = abs(side) - gap;
    // Antialias the edges, and add a rim of light.
    float body = clamp(inside + 0.5, 0.0, 1.0);
    vec2 source = uv - across * sign(side) * gap * _MainTexSize.xy;
    vec3 picture = texture(_MainTex, source).rgb;
    float burn = exp(-max(inside, 0.0) / 9.0) * smoothstep(0.0, 0.01, 1.0 - color.a);
    return vec4(mix(picture, vec3(1.0, 0.86, 0.5), burn), 1.0) * body;
}
