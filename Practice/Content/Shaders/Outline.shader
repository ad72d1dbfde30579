shader PostEffect/Outline
// Draws the scene, with an outline around the white parts of the main texture.
uniform sampler2D _SceneTex;
uniform vec4 _Color = 0, 1, 0, 1;
uniform int _Width = 4;
uniform int _Iterations = 1;

float Covered(vec2 pixels) { return texture(_MainTex, uv + pixels * _MainTexSize.xy).r; }

vec4 Pixel() {
    vec4 scene = texture(_SceneTex, uv);
    float near = 0.0;
    for (int ring = 1; ring <= _Iterations; ++ring) {
        for (float turn = 0.0; turn < 6.28; turn += 0.3927)
            near = max(near, Covered(vec2(cos(turn), sin(turn)) * float(_Width * ring)));
    }
    return mix(scene, _Color, near * (1.0 - Covered(vec2(0.0))));
}
