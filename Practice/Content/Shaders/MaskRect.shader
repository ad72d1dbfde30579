shader UI/Default_Mask_Rect
// Darkens everything but a rectangle. Centre and size are in units of the canvas, from its centre.
uniform vec4 _Center;
uniform vec4 _Side;

vec4 Pixel() {
    vec2 beyond = abs(place - _Center.xy) - _Side.xy * 0.5;
    const float corner = 12.0;
    float distance = length(max(beyond + corner, 0.0)) + min(max(beyond.x, beyond.y) + corner, 0.0) - corner;
    return texture(_MainTex, uv) * color * smoothstep(-1.0, 5.0, distance);
}
