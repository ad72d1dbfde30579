shader UI/Gray
// Draws pictures in gray, with a touch of night blue, if they are tinted black. Other tints work as usual.
vec4 Pixel() {
    vec4 picture = texture(_MainTex, uv);
    if (color.r + color.g + color.b > 0.0) return picture * color;
    float light = dot(picture.rgb, vec3(0.299, 0.587, 0.114)) * 0.8;
    return vec4(light * vec3(0.8, 0.9, 1.16), picture.a) * color.a;
}
