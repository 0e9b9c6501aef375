namespace Engine;

/// <summary>
/// Water and lava, flat surfaces on which waves run. The alpha of a corner says how deep it is there: below a quarter the
/// ground is dry, at 1 nothing is seen of it. What the game gives by name: see the uniforms that begin with "_".
/// </summary>
internal static class WaterShader
{
    public const string Vertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 3) in vec4 color;
        uniform mat4 toPicture;
        uniform vec4 place[3];
        uniform float upward;      // 1 where the picture begins with its lowest row, else -1
        uniform vec4 _WaveScale4;  // waves for each metre, of two layers
        uniform vec4 _WaveOffset;  // how far they have moved
        out vec3 spot;
        out vec4 paint;
        out vec4 wave;
        out vec3 seen;
        void main()
        {
            vec4 here = vec4(position, 1.0);
            spot = vec3(dot(place[0], here), dot(place[1], here), dot(place[2], here));
            paint = color;
            wave = (spot.xzxz * _WaveScale4 + _WaveOffset) * 6.2832;
            gl_Position = toPicture * vec4(spot, 1.0);
            seen = vec3(vec2(gl_Position.x, -gl_Position.y * upward) * 0.5 + gl_Position.w * 0.5, gl_Position.w);
        }
        """;

    public const string Pixel = """
        #version 330
        in vec3 spot;
        in vec4 paint;
        in vec4 wave;
        in vec3 seen;              // place in the picture, times its depth
        uniform vec3 eye;
        uniform vec4 color;
        uniform vec4 fog;
        uniform float fogStart;
        uniform vec3 sunDirection;
        uniform vec3 sun;
        uniform vec3 sky;
        uniform sampler2D _ReflectionTex;
        uniform sampler2D _RefractionTex;
        uniform sampler2D _GrabTexture;
        out vec4 pixel;

        vec4 Fogged(vec3 light, float solid)
        {
            float hidden = clamp((seen.z - fogStart) * fog.a, 0.0, 1.0);
            return vec4(mix(light, fog.rgb, hidden) * solid, solid);
        }

        #ifdef LAVA
        void main()
        {
            // Plates of crust drift and leave the heat open between them.
            vec2 at = wave.xy + sin(wave.yx * 2.0 + wave.zw * 3.0) * 0.7;
            vec2 plates = abs(sin(at + sin(at.yx * 2.0) * 0.5));
            float heat = 1.0 - min(plates.x, plates.y) * 1.25 + sin(wave.z * 5.0 + wave.w * 7.0) * 0.15;
            vec3 hot = paint.rgb * color.rgb;
            pixel = Fogged(mix(hot * hot * 0.55, hot * 1.25 + vec3(0.12, 0.05, 0.0), smoothstep(0.25, 0.8, heat)), 1.0);
        }
        #else
        void main()
        {
            float depth = clamp(paint.a * 1.3333 - 0.3333, 0.0, 1.0);
            vec4 swell = vec4(
                cos(wave.x * 3.0 + wave.y * 2.0 + sin(wave.z * 3.0)), cos(wave.y * 5.0 - wave.x * 2.0 + sin(wave.w * 4.0)),
                cos(wave.z * 7.0 - wave.w * 9.0), cos(wave.z * 8.0 + wave.w * 11.0));
            vec2 slope = vec2(swell.x * 0.8 - swell.y * 0.4 + swell.z * 0.6 + swell.w * 0.6, swell.x * 0.5 + swell.y - swell.z * 0.8 + swell.w * 0.8) * 0.045;
            vec3 front = normalize(vec3(slope.x, 1.0, slope.y));
            vec3 away = normalize(spot - eye);
            float facing = clamp(1.0 + dot(away, front), 0.0, 1.0);
            float mirrored = 0.07 + 0.75 * facing * facing;

            vec3 own = paint.rgb * color.rgb * (sky + sun * max(-dot(front, sunDirection), 0.0)) * (1.0 + (slope.x + slope.y) * 1.2);
            float solid = color.a * smoothstep(0.0, 0.06, depth) * mix(0.35, 0.92, depth);
        #if defined(REFRACTED) || defined(GRABBED)
            vec2 bent = seen.xy / seen.z + slope * (depth * 2.5 / (4.0 + seen.z));
        #ifdef REFRACTED
            vec3 below = texture(_RefractionTex, bent).rgb;
        #else
            vec3 below = texture(_GrabTexture, bent).rgb;
        #endif
            own = mix(below, own, solid);
            solid = smoothstep(0.0, 0.06, depth);
        #endif
        #ifdef MIRRORED
            vec3 above = texture(_ReflectionTex, seen.xy / seen.z + slope * vec2(0.05, 0.14)).rgb;
        #else
            vec3 above = mix(fog.rgb, sky, 0.3);
        #endif
            vec3 light = mix(own, above, mirrored);
            // The sun glitters on steep waves, and the shore has a thin seam of foam.
            vec3 back = reflect(sunDirection, front);
            light += sun * pow(max(-dot(back, away), 0.0), 90.0) * 1.5;
            light = mix(light, sky + sun, (1.0 - smoothstep(0.1, 0.16, depth + slope.x * 0.8)) * 0.4);
            pixel = Fogged(light, solid);
        }
        #endif
        """;
}
