using Engine;

/// <summary>
/// The shaders of all picture effects, found by "Brask/ImageEffect/" and the name of the effect's class. They are kept short:
/// without a graphics card each pixel is computed by the processor.
/// </summary>
public static class ImageEffectShaders
{
    private const string Path = "Brask/ImageEffect/";

    /// <summary>Plain textures end at white: there the alpha says how many times brighter a colour is.</summary>
    private const string Range = """
        #ifdef USE_RGBM
        const float most = 8.0;
        vec4 Stored(vec3 color)
        {
            float factor = ceil(clamp(max(max(color.r, color.g), max(color.b, 1e-4)) / most, 0.0, 1.0) * 255.0) / 255.0;
            return vec4(color / (factor * most), factor);
        }
        vec3 Shown(vec4 stored) { return stored.rgb * (stored.a * most); }
        #else
        vec4 Stored(vec3 color) { return vec4(color, 1.0); }
        vec3 Shown(vec4 stored) { return stored.rgb; }
        #endif

        """;

    private const string Bloom = Range + """
        uniform sampler2D _BaseTex;
        uniform float _Threshold;
        uniform float _Cutoff;
        uniform float _PrefilterOffs;
        uniform float _ClampCutOff;
        uniform float _SampleScale;
        uniform float _Intensity;

        vec3 Square(vec2 reach)
        {
            return (Shown(texture(picture, at - reach)) + Shown(texture(picture, at + reach))
                + Shown(texture(picture, at + vec2(reach.x, -reach.y))) + Shown(texture(picture, at + vec2(-reach.x, reach.y)))) * 0.25;
        }
        float Brightness(vec3 color) { return max(color.r, max(color.g, color.b)); }

        """;

    private const string BloomPrefilter = """
        void main()
        {
            vec2 reach = texel * _PrefilterOffs;
            vec3 color = (texture(picture, at - reach).rgb + texture(picture, at + reach).rgb) * 0.5;
        #ifdef ANTI_FLICKER
            color = min(color, max(texture(picture, at + vec2(reach.x, -reach.y) * 3.0).rgb, texture(picture, at + vec2(-reach.x, reach.y) * 3.0).rgb));
        #endif
            color = min(color, vec3(_ClampCutOff));
            float light = Brightness(color);
            float over = max(light - _Threshold, 0.0);
            pixel = Stored(color * (over / max(light, 1e-4) * (1.0 - exp(-10.0 * over / (_Cutoff - _Threshold)))));
        }
        """;

    private const string BloomFirstHalf = """
        void main()
        {
            // A single bright pixel counts less, or it would flicker as it moves.
            vec3 color = Square(texel);
            pixel = Stored(color / (1.0 + 0.25 * Brightness(color)));
        }
        """;

    private const string BloomHalf = "void main() { pixel = Stored(Square(texel)); }";
    private const string BloomBack = "void main() { pixel = Stored(Square(texel * _SampleScale) + Shown(texture(_BaseTex, at))); }";
    private const string BloomFinal = "void main() { pixel = vec4(texture(_BaseTex, at).rgb + Square(texel * _SampleScale) * _Intensity, 1.0); }";

    private const string Blur = """
        uniform vec4 _Parameter;
        vec3 Along(vec2 way)
        {
            return Shown(texture(picture, at)) * 0.28
                + (Shown(texture(picture, at + way)) + Shown(texture(picture, at - way))) * 0.22
                + (Shown(texture(picture, at + way * 2.2)) + Shown(texture(picture, at - way * 2.2))) * 0.14;
        }

        """;

    private const string BrightQuarter = """
        void main()
        {
            vec3 color = (texture(picture, at - texel).rgb + texture(picture, at + texel).rgb
                + texture(picture, at + vec2(texel.x, -texel.y)).rgb + texture(picture, at + vec2(-texel.x, texel.y)).rgb) * 0.25;
            pixel = Stored(max(color - _Parameter.z, vec3(0.0)) * _Parameter.w);
        }
        """;

    private const string BlurAcross = "void main() { pixel = Stored(Along(vec2(texel.x * _Parameter.x, 0.0))); }";
    private const string BlurDown = "void main() { pixel = Stored(Along(vec2(0.0, texel.y * _Parameter.x))); }";

    private const string Uber = Range + """
        uniform sampler2D _BloomTex;
        uniform sampler2D _VolumeTex;
        uniform float _BloomSampleScale;
        uniform float _BloomIntensity;
        uniform float _Exposure;
        uniform sampler2D _LutTex;
        uniform vec4 _LutParams;  // 1 / width, 1 / height, height - 1, contribution

        #ifdef GAMMA_COLORSPACE
        vec3 ToLight(vec3 color) { return color * color; }
        vec3 ToScreen(vec3 light) { return sqrt(light); }
        #else
        vec3 ToLight(vec3 color) { return color; }
        vec3 ToScreen(vec3 light) { return light; }
        #endif

        vec3 Toned(vec3 light)
        {
            light *= _Exposure;
        #ifdef TONEMAPPING_ACES
            return clamp(light * (2.51 * light + 0.03) / (light * (2.43 * light + 0.59) + 0.14), 0.0, 1.0);
        #else
            // As film does: even up to bright light, then ever slower towards white.
            return min(light, 0.7) + 0.3 * (1.0 - exp(min(0.7 - light, 0.0) / 0.3));
        #endif
        }

        vec3 Graded(vec3 color)
        {
            vec3 place = clamp(color, 0.0, 1.0) * _LutParams.z;
            float slice = floor(place.b);
            vec2 first = (place.rg + 0.5) * _LutParams.xy + vec2(slice * _LutParams.y, 0.0);
            vec3 low = texture(_LutTex, first).rgb;
            vec3 high = texture(_LutTex, first + vec2(min(_LutParams.y, _LutParams.y * (_LutParams.z - slice)), 0.0)).rgb;
            return mix(color, mix(low, high, place.b - slice), _LutParams.w);
        }

        """;

    private const string UberPicture = """
        void main()
        {
            vec3 color = texture(picture, at).rgb;
        #ifdef VOLUME
            color += texture(_VolumeTex, at).rgb;
        #endif
        #ifdef BLOOM
            vec2 reach = _BloomSampleScale / vec2(textureSize(_BloomTex, 0));
            color += (Shown(texture(_BloomTex, at - reach)) + Shown(texture(_BloomTex, at + reach))
                + Shown(texture(_BloomTex, at + vec2(reach.x, -reach.y))) + Shown(texture(_BloomTex, at + vec2(-reach.x, reach.y)))) * (0.25 * _BloomIntensity);
        #endif
        #ifdef BLOOM_OPT
            color += Shown(texture(_BloomTex, at));
        #endif
        #if defined(TONEMAPPING_PHOTOGRAPHIC) || defined(TONEMAPPING_ACES)
            color = ToScreen(Toned(ToLight(color)));
        #endif
        #ifdef ENABLE_COLOR_GRADING
            color = Graded(color);
        #endif
            pixel = vec4(color, 1.0);
        }
        """;

    private const string AddBloom = "uniform sampler2D _Bloom;\nvoid main() { pixel = vec4(texture(picture, at).rgb + Shown(texture(_Bloom, at)), 1.0); }";

    /// <summary>The distance of what the picture shows, as a part of what the camera sees.</summary>
    private const string Distance = """
        uniform sampler2D _Depth;
        uniform float _DepthRange;  // far / near - 1
        float DistanceAt(vec2 place) { return 1.0 / (_DepthRange * (1.0 - texture(_Depth, place).r) + 1.0); }

        """;

    private const string DepthOfField = Distance + """
        uniform vec4 _CurveParams;  // most blur, sharp zone, aperture, focus
        uniform vec4 _Offsets;
        uniform sampler2D _LowRez;

        float BlurAt(vec2 place)
        {
            float distance = DistanceAt(place);
            return clamp(abs(distance - _CurveParams.w) / (distance + 1e-5) * _CurveParams.z - _CurveParams.y, 0.0, _CurveParams.x);
        }

        // What is sharp must not run into what is blurred beside it.
        vec4 Along(vec2 way)
        {
            vec4 here = texture(picture, at);
            vec4 sum = vec4(here.rgb, 1.0) * (here.a + 0.05);
            for (float i = -2.5; i <= 2.5; i += 1.0)
            {
                vec4 near = texture(picture, at + way * i);
                sum += vec4(near.rgb, 1.0) * (near.a + 0.001);
            }
            return vec4(sum.rgb / sum.a, here.a);
        }

        """;

    private const string DepthOfFieldMix = """
        void main()
        {
            pixel = vec4(mix(texture(picture, at).rgb, texture(_LowRez, at).rgb, smoothstep(0.0, 0.6, BlurAt(at))), 1.0);
        }
        """;

    private const string Shafts = Distance + """
        uniform sampler2D MyShadowMap;
        uniform sampler2D _DitherTexture;
        uniform sampler2D _CustomDepthTexture;
        uniform mat4 toSunShadow;
        uniform mat4 _FrustumCornersES;
        uniform mat4 _CameraInvViewMatrix;
        uniform vec4 _MainLightDirection;
        uniform vec4 _MainLightColor;
        uniform vec4 _CustomDepthParam;
        uniform vec2 _Reach;        // how far the camera sees, and how far light is followed
        uniform float _SampleCount;
        uniform float _ScatteringPow;
        uniform float _ScatteringBrigheness;
        uniform float VOLUME_ENABLE_MASK;

        void main()
        {
            vec3 corner = mix(mix(_FrustumCornersES[0].xyz, _FrustumCornersES[1].xyz, at.x), mix(_FrustumCornersES[3].xyz, _FrustumCornersES[2].xyz, at.x), at.y);
            vec3 ray = mat3(_CameraInvViewMatrix) * corner;
            float distance = DistanceAt(at) * _Reach.x;
            float last = min(distance, _Reach.y);
            float start = texture(_DitherTexture, gl_FragCoord.xy / 8.0).r;
            vec4 first = toSunShadow * vec4(_CameraInvViewMatrix[3].xyz, 1.0);
            vec4 way = toSunShadow * vec4(ray, 0.0);
            float light = 0.0;
            for (float i = 0.0; i < _SampleCount; i += 1.0)
            {
                vec3 spot = (first + way * (last * (i + start) / _SampleCount)).xyz * 0.5 + 0.5;
                light += step(spot.z, texture(MyShadowMap, spot.xy).r);
            }
            light /= _SampleCount;
            // Air that is all in the light would only pale the picture: shadows in it count more.
            light = light * light * light * last / _Reach.y;
            if (VOLUME_ENABLE_MASK > 0.0)
                light *= step(100.0 / (_CustomDepthParam.x * (1.0 - texture(_CustomDepthTexture, at).r) + 1.0), distance * 0.98);
            float towards = max(-dot(normalize(ray), _MainLightDirection.xyz), 0.0);
            pixel = vec4(_MainLightColor.rgb * (light * (0.08 + 0.22 * pow(towards, 4.0 * _ScatteringPow)) * _ScatteringBrigheness), 1.0);
        }
        """;

    private static readonly Dictionary<string, PassShader> Shaders = new PassShader[]
    {
        New<CameraPostProcessingUber>(Uber, UberPicture),
        New<BloomComponent>(Bloom, BloomPrefilter, BloomFirstHalf, BloomHalf, BloomBack),
        New<BloomLumox>(Bloom, BloomPrefilter, BloomFirstHalf, BloomHalf, BloomBack, BloomBack, BloomFinal),
        New<BloomOptComponent>(Range + Blur, BrightQuarter, BlurAcross, BlurDown),
        New<BloomLumoxOpt>(Range + Blur, AddBloom, BrightQuarter, BlurAcross, BlurDown),
        New<DepthOfFieldLumox>(DepthOfField, "void main() { pixel = vec4(texture(picture, at).rgb, BlurAt(at)); }",
            "void main() { pixel = Along(vec2(0.0, texel.y * _Offsets.y)); }", "void main() { pixel = Along(vec2(texel.x * _Offsets.w, 0.0)); }", DepthOfFieldMix),
        New<VolumetricLightComponent>("", Shafts),
        New<BlurOptComponent>(Range + Blur, "void main() { pixel = texture(picture, at); }", BlurAcross, BlurDown),
    }.ToDictionary(static shader => shader.Name);

    public static PassShader Find(string path) => Shaders[path];

    public static PassMaterial NewMaterial<TEffect>() => new(Find(Path + typeof(TEffect).Name));

    private static PassShader New<TEffect>(string shared, params string[] passes) => new(Path + typeof(TEffect).Name, shared, passes);
}
