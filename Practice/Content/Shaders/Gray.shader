shader UI/Gray
// Takes the colours out of pictures that are tinted black; whatever has another tint keeps it.
vec4 Pixel() {
    vec4 picture = texture(_MainTex, uv);
    if (color.r + color.g + color.b > 0.0) return picture * color;
    float light = dot(picture.rgb, vec3(0.299, 0.587, 0.114)) * 0.8;
    return vec4(vec3(light), picture.a) * color.a;
}
