// HbRadialBlur: outside a sharp middle, each pixel takes in those on its way toward it.
uniform float _BlurStrength, _BlurWidth, _ClipRadius, _iWidth, _iHeight;
uniform vec4 _MainColor;

void main()
{
    const int Looks = 8;
    vec2 outward = (at - 0.5) * vec2(_iWidth, _iHeight);
    float share = clamp((length(outward) - _ClipRadius) * _BlurStrength, 0.0, 1.0);
    vec3 sum = vec3(0.0);
    for (int look = 0; look < Looks; ++look)
        sum += texture(_MainTex, at - outward * (share * _BlurWidth * 0.006 * float(look))).rgb;
    result = vec4(sum / float(Looks) * mix(vec3(1.0), _MainColor.rgb, share * _MainColor.a), 1.0);
}
