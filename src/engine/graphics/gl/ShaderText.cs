/*
 * Holds the GLSL text for three kinds of drawing: flat quads, passes over a whole picture, and the
 * world. Parts between #ifdef lines exist only when GlShader is given that switch, and what a
 * vertex shader puts out must match what its pixel shader takes in. Passes are joined from pieces,
 * with PassPixel in front. WorldPixel discards first, then applies texture and colour, light,
 * emission, effects and finally fog. Its mode.x forces alpha to 1 for solid surfaces, while mode.y
 * sets alpha to 0, so that the colour is added to what lies behind and fades to black in fog.
 */
namespace Engine;

/// <summary>
/// The shaders. Colours are multiplied by their alpha throughout. They are kept short: without a graphics card every
/// pixel is computed by the processor.
/// </summary>
internal static class ShaderText
{
    /// <summary>
    /// Takes colours with plain alpha and multiplies them here: red 1, green 0.5, alpha 0.5 leaves
    /// as 0.5, 0.25, 0.5. The blend mode set in BeginFrame counts on this. The position is also
    /// handed on unprojected as place, because QuadPixel measures rounded corners in the same units
    /// as roundArea. Only three parts of look are passed on, and QuadPixel reads them only with
    /// LOOK. The locations 0 to 3 must agree with the vertex layout that the quads are drawn with.
    /// Depth is 0 for all quads, so which one covers another depends on the order of drawing, not
    /// on their position.
    /// </summary>
    public const string QuadVertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 look;
        uniform mat4 toPicture;
        out vec2 place;
        out vec2 at;
        out vec4 paint;
        out vec3 change;
        void main()
        {
            place = position;
            at = uv;
            paint = vec4(color.rgb * color.a, color.a);
            change = look.xyz;
            gl_Position = toPicture * vec4(position, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// With LOOK, change.y pulls the picture towards white before the paint tints it, change.x then
    /// pulls the result towards grey, and change.z lowers alpha alone, so that at 1 the colour is
    /// purely added. ROUND finds the distance to a rounded box, with roundArea holding its centre
    /// and half its size. For half sizes 50 and 20 and radius 8, a point 50 to the right of the
    /// centre gives corner (8, -12) and outside 8 + 0 - 8 = 0, which is half covered. Dividing by
    /// fwidth makes the soft edge about one pixel wide at any scale, and 1e-4 prevents division by
    /// zero.
    /// </summary>
    public const string QuadPixel = """
        #version 330
        in vec2 place;
        in vec2 at;
        in vec4 paint;
        in vec3 change;
        uniform sampler2D picture;
        #ifdef ROUND
        uniform vec4 roundArea;
        uniform float roundRadius;
        #endif
        out vec4 pixel;
        void main()
        {
            vec4 here = texture(picture, at);
        #ifdef LOOK
            here.rgb = mix(here.rgb, vec3(here.a), change.y);
            here *= paint;
            here.rgb = mix(here.rgb, vec3(dot(here.rgb, vec3(0.30, 0.59, 0.11))), change.x);
            here.a *= 1.0 - change.z;
        #else
            here *= paint;
        #endif
        #ifdef ROUND
            vec2 corner = abs(place - roundArea.xy) - roundArea.zw + roundRadius;
            float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - roundRadius;
            here *= clamp(0.5 - outside / max(fwidth(outside), 1e-4), 0.0, 1.0);
        #endif
            pixel = here;
        }
        """;

    /// <summary>One triangle that covers all.</summary>
    public const string PassVertex = """
        #version 330
        uniform vec4 toSource;
        out vec2 at;
        void main()
        {
            vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
            at = corner * toSource.xy + toSource.zw;
            gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// Opens the pixel shader of a pass and has no main, so a piece that brings one must follow. It
    /// ends with a line break, so the next piece starts on a line of its own. PassVertex makes its
    /// corners from gl_VertexID alone: 0, 1 and 2 land at (-1, -1), (3, -1) and (-1, 3), which
    /// covers the picture without any vertex buffer. Over the visible part its corner runs from 0
    /// to 1, so a toSource of (1, 1, 0, 0) reads the whole source, and (0.5, 0.5, 0.5, 0) reads x
    /// from 0.5 to 1 and y from 0 to 0.5. The size of one source pixel goes into texel, which
    /// PassSmooth steps by.
    /// </summary>
    public const string PassPixel = """
        #version 330
        in vec2 at;
        uniform sampler2D picture;
        uniform vec2 texel;
        out vec4 pixel;

        """;

    /// <summary>
    /// Brings its own main, so the text before it must define Paint() and no main of its own. It
    /// must also come after PassPixel, which declares at. The empty first line keeps its uniform
    /// off the last line of the piece before. Besides the colour from Paint, it writes the depth
    /// read from keptDepth, so that what is drawn later can be hidden by what that depth came from.
    /// Both textures are read at the same place, so one toSource has to fit picture and depth
    /// alike. OpenGL writes depth only while the depth test is on and the depth mask allows it, so
    /// the caller has to set both.
    /// </summary>
    public const string PassDepth = """

        uniform sampler2D keptDepth;
        void main()
        {
            gl_FragDepth = texture(keptDepth, at).r;
            Paint();
        }
        """;

    /// <summary>
    /// A whole main in one line, to be put after PassPixel. It passes colour and alpha on
    /// unchanged, still multiplied, so it needs no switch for see-through pictures. Where source
    /// and target differ in size, the filter of the source texture does the scaling.
    /// </summary>
    public const string PassCopy = "void main() { pixel = texture(picture, at); }";

    /// <summary>
    /// Goes before PassSmooth, which calls Light. Capping at 1 keeps very bright pixels from
    /// swamping the contrast: 1 and 3 count the same. PassSmooth compares a pixel with its four
    /// diagonal neighbours and leaves it alone if they differ by less than a tenth of the
    /// brightest: with 0.8 and 0.75 the limit is 0.08, so nothing happens. For a level edge with a
    /// = b = 0 and c = d = 1, way is (2, 0), along the edge; divided by 0.0625 and clamped it
    /// becomes 8 pixels, read up to 4 to each side. If that wide blur leaves the range found
    /// nearby, it has met something else, and the narrow one is used.
    /// </summary>
    public const string PassEdges = "float Light(vec4 color) { return dot(min(color.rgb, 1.0), vec3(0.30, 0.59, 0.11)); }";

    /// <summary>Blurs along edges only, as far as they run straight.</summary>
    public const string PassSmooth = """
        void main()
        {
            vec4 here = texture(picture, at);
            float a = Light(texture(picture, at - texel));
            float b = Light(texture(picture, at + vec2(texel.x, -texel.y)));
            float c = Light(texture(picture, at + vec2(-texel.x, texel.y)));
            float d = Light(texture(picture, at + texel));
            float low = min(Light(here), min(min(a, b), min(c, d)));
            float high = max(Light(here), max(max(a, b), max(c, d)));
            pixel = here;
            if (high - low < max(0.04, high * 0.1))
                return;

            vec2 way = vec2(c + d - a - b, a + c - b - d);
            way = clamp(way / (min(abs(way.x), abs(way.y)) + max((a + b + c + d) / 32.0, 1.0 / 128.0)), -8.0, 8.0) * texel;
            vec4 near = (texture(picture, at - way / 6.0) + texture(picture, at + way / 6.0)) * 0.5;
            vec4 far = near * 0.5 + (texture(picture, at - way * 0.5) + texture(picture, at + way * 0.5)) * 0.25;
            pixel = Light(far) < low || Light(far) > high ? near : far;
        }
        """;

    /// <summary>
    /// Bones move the vertex first, then place puts it in the world, then dragging pulls it back,
    /// then it is projected; each step needs the result of the one before. Matrices come as three
    /// rows of four, so bone 2 starts at bones[6] and 384 entries hold 128 bones. INSTANCED builds
    /// a local place, so the code after it is the same either way. A _DragRoot.w of 0.5 drags a
    /// point one metre away by half and one two metres away fully. With DYED, uv.x 0 leaves the
    /// colour alone and 1 to 4 pick masks 0 to 3. LIT reads facing, which DEPTH removes, so the two
    /// cannot go together.
    /// </summary>
    public const string WorldVertex = """
        #version 330
        layout(location = 0) in vec3 position;
        layout(location = 1) in vec3 normal;
        layout(location = 2) in vec2 uv;
        layout(location = 3) in vec4 color;
        uniform mat4 toPicture;
        #ifdef INSTANCED
        layout(location = 6) in vec4 place0;
        layout(location = 7) in vec4 place1;
        layout(location = 8) in vec4 place2;
        #else
        uniform vec4 place[3];
        #endif
        #ifdef SKINNED
        layout(location = 4) in vec4 bone;
        layout(location = 5) in vec4 weight;
        uniform vec4 bones[384];
        #endif
        #ifdef DRAGGED
        uniform mat4 _LastObject2World;   // from where it is to where it hangs behind
        uniform vec4 _DragRoot;           // what holds it, and how much more each metre from there hangs behind
        #endif
        #ifndef DEPTH
        uniform mat4 toShadow;
        uniform float shadowTexel;
        uniform vec3 eye;
        uniform vec4 fog;         // colour, and 1 / (end - start), 0 without fog
        uniform vec3 sunHaze;     // what the fog's colour gains before the sun
        uniform vec3 sunDirection;
        uniform vec4 _fogCubemapOffset;
        out vec3 haze;
        out vec3 spot;
        out vec3 facing;
        out vec2 at;
        out vec4 paint;
        out vec3 shade;
        #endif
        #ifdef BENT
        out vec3 seen;
        #endif
        #ifdef LAYERED
        uniform vec4 _LayerPower;       // how strongly each layer shows
        uniform float texels;           // of the layers below a pixel at a distance of a metre
        out vec4 grain;
        flat out float blur;
        #endif
        #ifdef TINTED
        uniform vec4 color1;
        uniform vec4 color2;
        #endif
        #ifdef DYED
        uniform vec4 masks[4];
        #endif
        #ifdef LIT
        uniform int lampCount;
        uniform vec4 lamps[8];    // place and range, then light
        out vec3 lamplight;

        // For each corner, not each pixel: that is nearly free, and soft enough for a flash.
        vec3 Lamplight(vec3 world, vec3 front)
        {
            vec3 light = vec3(0.0);
            for (int i = 0; i < lampCount; i++)
            {
                vec3 way = lamps[i * 2].xyz - world;
                float away = length(way) + 0.001;
                float near = max(1.0 - away / lamps[i * 2].w, 0.0);
                light += lamps[i * 2 + 1].rgb * (near * near * (0.65 + 0.35 * dot(front, way) / away));
            }
            return light;
        }
        #endif
        void main()
        {
            vec4 here = vec4(position, 1.0);
            vec3 front = normal;
        #ifdef INSTANCED
            vec4 place[3] = vec4[3](place0, place1, place2);
        #endif
        #ifdef SKINNED
            ivec4 first = ivec4(bone) * 3;
            vec4 x = bones[first.x] * weight.x + bones[first.y] * weight.y + bones[first.z] * weight.z + bones[first.w] * weight.w;
            vec4 y = bones[first.x + 1] * weight.x + bones[first.y + 1] * weight.y + bones[first.z + 1] * weight.z + bones[first.w + 1] * weight.w;
            vec4 z = bones[first.x + 2] * weight.x + bones[first.y + 2] * weight.y + bones[first.z + 2] * weight.z + bones[first.w + 2] * weight.w;
            here = vec4(dot(x, here), dot(y, here), dot(z, here), 1.0);
            front = vec3(dot(x.xyz, front), dot(y.xyz, front), dot(z.xyz, front));
        #endif
            vec3 world = vec3(dot(place[0], here), dot(place[1], here), dot(place[2], here));
        #ifdef DRAGGED
            world = mix(world, (_LastObject2World * vec4(world, 1.0)).xyz, clamp(length(world - _DragRoot.xyz) * _DragRoot.w, 0.0, 1.0));
        #endif
            gl_Position = toPicture * vec4(world, 1.0);
        #ifdef BENT
            seen = vec3(gl_Position.xy * 0.5 + gl_Position.w * 0.5, gl_Position.w);
        #endif
        #ifndef DEPTH
            spot = world;
            float toSun = max(dot(normalize(world - eye - _fogCubemapOffset.xyz), -sunDirection), 0.0);
            haze = fog.rgb + sunHaze * (toSun * toSun * toSun);
            facing = normalize(vec3(dot(place[0].xyz, front), dot(place[1].xyz, front), dot(place[2].xyz, front)));
            at = uv;
            paint = vec4(color.rgb * color.a, color.a);
        #ifdef LAYERED
            // Height moves the picture too, or steep faces would show it drawn out.
            grain = vec4(world.xz + world.y, uv.x, uv.x < 1.5 ? mix(_LayerPower.x, _LayerPower.y, min(uv.x, 1.0)) : mix(_LayerPower.z, _LayerPower.w, max(uv.x - 2.0, 0.0)));
            vec3 way = world - eye;
            blur = log2(texels * dot(way, way) / (abs(dot(way, facing)) + 0.1));
        #endif
        #ifdef TINTED
            paint.rgb *= mix(vec3(1.0), color1.rgb, uv.x) * mix(vec3(1.0), color2.rgb, uv.y);
        #endif
        #ifdef DYED
            if (uv.x > 0.5)
                paint.rgb *= masks[int(uv.x - 0.5)].rgb;
        #endif
            // A step along the normal keeps a surface out of its own shadow.
            shade = (toShadow * vec4(world + facing * shadowTexel * 1.6, 1.0)).xyz * 0.5 + 0.5;
        #endif
        #ifdef LIT
            lamplight = Lamplight(world, facing);
        #endif
        }
        """;

    /// <summary>
    /// Pairs with WorldVertex under DEPTH. The body is empty because the card writes depth by
    /// itself, and no colour is put out. When such a depth picture serves as the shadow of
    /// WorldPixel, Sunlight fetches four neighbouring depths, compares each with the surface and
    /// only then blends the answers, since blending depths first would give false ones at edges. It
    /// lowers the surface by 0.0004 and follows its slope, so that it does not shade itself.
    /// Towards the rim of the map shadows fade out: 0.4 from the middle they are full, at 0.45
    /// half, and at 0.5 gone, so the end of the map does not show as a line.
    /// </summary>
    public const string DepthPixel = """
        #version 330
        void main() { }
        """;

    /// <summary>EXTRAS are what few surfaces have: a rim, greyscale, two sides. Without a card, a branch costs as much as its work.</summary>
    public const string WorldPixel = """
        #version 330
        in vec3 spot;
        in vec3 facing;
        in vec2 at;
        in vec4 paint;
        in vec3 shade;
        in vec3 haze;
        #ifdef TEXTURED
        uniform sampler2D picture;
        #endif
        #ifdef LAYERED
        in vec4 grain;                  // place on the ground, the layer (the nearest whole number counts), and how strongly it shows
        flat in float blur;             // found for each triangle: for each pixel it would cost as much as the rest
        uniform sampler2DArray _LayerTex;
        uniform vec4 _LayerTileScale;   // how often each layer repeats in a metre
        uniform float _Index;           // the first one, in 255ths

        vec3 Layer()
        {
            float often = grain.z < 1.5 ? grain.z < 0.5 ? _LayerTileScale.x : _LayerTileScale.y : grain.z < 2.5 ? _LayerTileScale.z : _LayerTileScale.w;
            return (textureLod(_LayerTex, vec3(grain.xy * often, grain.z + _Index * 255.0), blur).rgb - 0.5) * grain.w + 1.0;
        }
        #endif
        #ifdef SCROLLED
        uniform vec4 scroll;      // how far the texture has moved, and a ribbon's seen part: where it ends, and its length
        #endif
        uniform vec4 color;
        uniform vec4 emission;
        uniform vec4 fog;
        uniform float fogStart;
        uniform vec3 mode;        // 1 for solid surfaces, 1 for added light, 1 for what fog hides
        uniform vec3 eye;

        float Grain()
        {
            return fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
        }
        #ifdef SURFACE
        uniform vec4 glow;        // light of the rim, and its exponent
        uniform vec4 flash;
        uniform vec4 burn;        // colour of the edge, and how much is gone
        uniform float fade;

        // Below 0 where the surface has dissolved.
        float Unburnt()
        {
            vec3 wave = sin(spot * 9.0 + sin(spot.yzx * 13.0) * 1.7);
            return (wave.x + wave.y + wave.z) / 6.0 + 0.62 - burn.a * 1.13;
        }
        #endif
        #ifdef OPEN
        uniform vec4 subject;     // place, radius of the hole before it; at the eye it is three times as wide

        // Grains keep the hole's edge soft without any sorting.
        bool HidesSubject()
        {
            vec3 way = subject.xyz - eye;
            vec3 here = spot - eye;
            float along = dot(here, way) / dot(way, way);
            // Wider towards the eye: a tree beside it would cover a third of the picture.
            float aside = length(here - way * along) / (subject.w * (3.0 - 2.0 * clamp(along, 0.0, 1.0)));
            // What lies at its feet never hides it, however low the eye is.
            float solid = max(max(aside * 3.0 - 2.0, along * 10.0 - 8.5), (subject.y - spot.y) * 10.0 - 9.0);
            return solid < Grain();
        }
        #endif
        #ifdef EXTRAS
        uniform vec4 rim;
        uniform float greyscale;
        uniform bool doubleSided;
        #endif
        #ifdef SCATTERING
        uniform vec4 scattering;  // the colour that comes through, and how far round it reaches

        // Light enters hair on the bright side and comes out a little way into the dark one.
        vec3 Scattered(float facing)
        {
            return scattering.rgb * (clamp((facing + scattering.a) / (1.0 + scattering.a), 0.0, 1.0) - max(facing, 0.0));
        }
        #endif
        #ifdef BENT
        in vec3 seen;             // place in the picture, times its depth
        uniform sampler2D _GrabTexture;
        uniform float bend;

        // Shifted the most in the middle between the lower and the upper edge, so that neither shows.
        vec4 Bent(float strength)
        {
            float middle = at.y * 2.0 - 1.0;
            strength *= 1.0 - middle * middle;
            vec2 upward = -vec2(dFdx(at.y), dFdy(at.y));
            vec2 size = vec2(textureSize(_GrabTexture, 0));
            vec2 way = upward / (length(upward) + 1e-6) * vec2(size.y / size.x, 1.0);
            return vec4(texture(_GrabTexture, (seen.xy + way * bend * strength) / seen.z).rgb, 1.0) * min(strength * 4.0, 1.0);
        }
        #endif
        #ifdef LIT
        in vec3 lamplight;
        uniform vec3 sunDirection;
        uniform vec3 sun;
        uniform vec3 sky;
        uniform vec3 ground;
        #endif
        #ifdef SHADOWED
        uniform sampler2D shadow;
        uniform vec2 shadowMap;   // pixels, strength

        // How much deeper the surface lies one pixel of the map further: without it, steep ones throw shadows on themselves.
        vec2 Slope()
        {
            vec3 x = dFdx(shade);
            vec3 y = dFdy(shade);
            float area = x.x * y.y - x.y * y.x;
            vec2 slope = vec2(y.y * x.z - x.y * y.z, x.x * y.z - y.x * x.z) / (area + (area < 0.0 ? -1e-12 : 1e-12));
            return clamp(slope / shadowMap.x, -0.004, 0.004);
        }

        float Sunlight()
        {
            vec2 edge = abs(shade.xy - 0.5);
            float fade = clamp(5.0 - max(edge.x, edge.y) * 10.0, 0.0, 1.0) * shadowMap.y;
            vec2 pixel = shade.xy * shadowMap.x - 0.5;
            vec2 part = fract(pixel);
            ivec2 first = clamp(ivec2(floor(pixel)), ivec2(0), ivec2(int(shadowMap.x) - 2));
            vec4 depths = vec4(
                texelFetch(shadow, first, 0).r, texelFetch(shadow, first + ivec2(1, 0), 0).r,
                texelFetch(shadow, first + ivec2(0, 1), 0).r, texelFetch(shadow, first + ivec2(1, 1), 0).r);
            vec2 rise = Slope();
            float depth = shade.z - 0.0004 - dot(rise, part);
            vec4 dark = vec4(lessThan(depths, vec4(depth, depth + rise.x, depth + rise.y, depth + rise.x + rise.y)));
            vec2 rows = mix(dark.xz, dark.yw, part.x);
            return 1.0 - mix(rows.x, rows.y, part.y) * fade;
        }
        #endif
        out vec4 pixel;
        void main()
        {
        #ifdef OPEN
            if (HidesSubject())
                discard;
        #endif
        #ifdef SURFACE
            float unburnt = Unburnt();
            if (unburnt < 0.0 || fade <= Grain())
                discard;
        #endif
            vec4 here = paint;
        #ifdef SCROLLED
            float behind = 1.0 + scroll.z - at.x;
            if (scroll.w >= 0.0 && (behind < 0.0 || behind > scroll.w))
                discard;
            vec2 on = at + scroll.xy;
        #else
            vec2 on = at;
        #endif
        #ifdef TEXTURED
            here *= texture(picture, on);
        #endif
        #ifdef CUTOUT
            if (here.a < 0.5)
                discard;
            here.rgb /= here.a;
        #endif
        #ifdef BENT
            pixel = Bent(here.a * color.a);
            return;
        #endif
        #ifdef SCATTERING
            vec3 strand = here.rgb;
        #endif
            here.rgb *= color.rgb;
        #ifdef LAYERED
            here.rgb *= Layer();
        #endif
        #ifdef LIT
        #ifdef FACETED
            vec3 front = normalize(cross(dFdx(spot), dFdy(spot)));
            front = faceforward(front, spot - eye, front);
        #else
            vec3 front = normalize(facing);
        #endif
        #ifdef EXTRAS
            vec3 away = normalize(spot - eye);
            float side = dot(front, away);
            if (doubleSided && side > 0.0)
                front = -front;
        #endif
            float direct = max(-dot(front, sunDirection), 0.0);
        #ifdef SHADOWED
            direct *= Sunlight();
        #endif
            here.rgb *= mix(ground, sky, front.y * 0.5 + 0.5) + sun * direct + lamplight;
        #ifdef SCATTERING
            here.rgb += strand * sun * Scattered(-dot(front, sunDirection));
        #endif
        #ifdef EXTRAS
            float edge = clamp(1.0 + side, 0.0, 1.0);
            here.rgb += rim.rgb * (edge * edge * edge * rim.a * here.a);
        #endif
        #ifdef SURFACE
            here.rgb += glow.rgb * pow(clamp(1.0 + dot(front, normalize(spot - eye)), 0.001, 1.0), glow.a) * here.a;
        #endif
        #endif
            here.rgb += emission.rgb * here.a;
        #ifdef SURFACE
            here.rgb = mix(here.rgb, flash.rgb * here.a, flash.a);
            here.rgb = mix(burn.rgb * 1.5 * here.a, here.rgb, smoothstep(0.03, 0.1, unburnt));
        #endif
        #ifdef EXTRAS
            here.rgb = mix(here.rgb, vec3(dot(here.rgb, vec3(0.30, 0.59, 0.11))), greyscale);
        #endif
            here *= color.a;
            float hidden = clamp((1.0 / gl_FragCoord.w - fogStart) * fog.a, 0.0, 1.0) * mode.z;
            here.rgb = mix(here.rgb, haze * here.a * (1.0 - mode.y), hidden);
            pixel = vec4(here.rgb, max(here.a * (1.0 - mode.y), mode.x));
        }
        """;
}
