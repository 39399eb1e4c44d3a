// The glow of engine::Bloom.
uniform float _Threshold, _Intensity;
uniform vec4 _Step;

void main()
{
#if PASS == 0    // what is bright. A sunny day is bright all over: the glow is kept for what stands out.
    vec3 colour = texture(_MainTex, at).rgb;
    float above = max(max(colour.r, max(colour.g, colour.b)) - _Threshold, 0.0) / 0.7;
    float vivid = 1.0 - 0.7 * min(colour.r, min(colour.g, colour.b));
    result = vec4(colour * (above * above * above * vivid * 0.2 * _Intensity), 1.0);
#elif PASS == 1    // nine pixels in five looks
    vec2 near = _Step.xy * 1.385, far = _Step.xy * 3.231;
    result = texture(_MainTex, at) * 0.227 +
             (texture(_MainTex, at + near) + texture(_MainTex, at - near)) * 0.316 +
             (texture(_MainTex, at + far) + texture(_MainTex, at - far)) * 0.0705;
#else    // added onto the picture
    result = texture(_MainTex, at);
#endif
}
