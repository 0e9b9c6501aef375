/*
 * Turns the portraits in the content folder's XML files into whole figures. All collects the
 * sprites whose names begin with Figure_, leaves out the hero classes and pairs each name with a
 * function that builds its shape later. Portrait reads from a sprite which parts it uses and which
 * colours its attributes give; both can come from another portrait that it is like. ToHero
 * translates them into a Hero for the shared body and head, and ToShape adds what the Hero does
 * not carry: recoloured upper clothes, an apron, furs and headwear.
 */
using System.Xml.Linq;

namespace Modeller;

/// <summary>The people who speak. Their portraits say what they look like: the same colours, clothes, hair and tools make the whole figure.</summary>
public static class Speakers
{
    private static readonly Skull Plain = new();
    private static readonly Color Gold = Look.Hex("E8B850");

    private const string Prefix = "Figure_";

    /// <summary>The players' classes, awakened or not, have portraits too, but bodies of their own.</summary>
    public static IEnumerable<(string Name, Func<Shape> Make)> All
    {
        get
        {
            // The files are read when the property is read, not while its result is enumerated,
            // and again on each access. A sprite without a name counts as "" and falls out at the
            // prefix test; two figures of the same name stop the run, as ToDictionary throws on a
            // repeated key.
            var portraits = Directory.EnumerateFiles(Path.Combine(Assets.FindContentFolder(), Assets.SpriteFolder), "*.xml", SearchOption.AllDirectories)
                .SelectMany(static file => XDocument.Load(file).Root!.Elements("Sprite"))
                .Select(static sprite => (Name: (string?)sprite.Attribute("Name") ?? "", Sprite: sprite))
                .Where(static figure => figure.Name.StartsWith(Prefix, StringComparison.Ordinal))
                .ToDictionary(static figure => figure.Name, static figure => figure.Sprite);
            // A name that merely begins with a hero's name is left out as well, which is how the
            // variants of a class are caught. The shape is built only when the function is called.
            return from figure in portraits
                   let name = figure.Key[Prefix.Length..]
                   where !System.Array.Exists(Hero.All, hero => name.StartsWith(hero.Name, StringComparison.Ordinal))
                   orderby name
                   select (name, (Func<Shape>)(() => new Portrait(figure.Value, portraits.GetValueOrDefault((string)figure.Value.Attribute("Like")!)).ToShape()));
        }
    }

    /// <param name="like">Another one, which it only recolours.</param>
    private sealed class Portrait(XElement portrait, XElement? like)
    {
        /// <summary>
        /// When there is another portrait, the parts come from it alone, and the figure's own Use
        /// elements have no effect. Names have to begin with Bust_, since that many characters are
        /// cut off: Bust_Vest becomes Vest.
        /// </summary>
        private readonly HashSet<string> parts = [.. (like ?? portrait).Elements("Use").Select(static part => ((string)part.Attribute("Name")!)["Bust_".Length..])];

        private bool IsWoman => Say("Lash") is not null;

        public Shape ToShape()
        {
            var hero = ToHero();
            var body = Figure.Body(hero).Change(corner => IsUpper(corner) ? corner with { Color = Exchanged(corner.Color, hero.Look.Cloth, hero.Look.ClothDark) } : corner);
            return body.Add(Figure.Fitted(hero, Worn()), Figure.Head(hero), OnHead().Settle(hero.HairColor, hero.Skin, hero.Eye));
        }

        /// <summary>A vest over a shirt, or a mantle over a gown, has the second colour.</summary>
        private bool IsUpper(Corner corner) =>
            Has("Vest") ? corner.Position.Y is > 1.05f and < 1.46f && MathF.Abs(corner.Position.X) < 0.2f
            : (Has("Dress") || Has("Robe") || Has("Leather")) && corner.Position.Y is > 1.35f and < 1.54f && corner.Position.Z > -0.16f;

        /// <summary>Light and shade are in the colours already, and stay.</summary>
        private static Color Exchanged(Color color, Color from, Color to)
        {
            // A corner's brightness is the sum of its channels over that of the plain cloth, so
            // from must not be black. With from (0.4, 0.2, 0.2), a shaded (0.2, 0.1, 0.1) gives
            // 0.5, matches exactly and becomes half of to; a corner more than 0.06 off is no cloth
            // of this colour and stays.
            var light = (color.R + color.G + color.B) / (from.R + from.G + from.B);
            var isOther = MathF.Abs(color.R - from.R * light) + MathF.Abs(color.G - from.G * light) + MathF.Abs(color.B - from.B * light) > 0.06f;
            return isOther ? color : new(to.R * light, to.G * light, to.B * light, color.A);
        }

        private bool Has(string part) => parts.Contains(part);

        /// <summary>What belongs to the first of these parts that it has.</summary>
        private T Pick<T>(T otherwise, params ReadOnlySpan<(string Part, T Value)> choices)
        {
            // The order of the choices decides: with both Hammer and Pack, ToHero's list yields
            // the hammer because it stands first.
            foreach (var (part, value) in choices)
            {
                if (Has(part))
                    return value;
            }
            return otherwise;
        }

        private Color Of(string part, string otherwise) => Look.Hex((Say(part) ?? otherwise).TrimStart('#'));

        /// <summary>
        /// The portrait's own attribute comes before that of the one it is like; null means that
        /// neither has it, and Of then takes its default.
        /// </summary>
        private string? Say(string attribute) => (string?)(portrait.Attribute(attribute) ?? like?.Attribute(attribute));

        private Hero ToHero()
        {
            var (cloth, isArmed) = (Of("Cloth", "8E2A26"), Has("Plate") || Has("Furs"));
            // More green than red in the cloth gives Hollin; a tie or less gives Tarsk, as does
            // the default 8E2A26. The three colours set below replace the realm's own.
            var realm = cloth.G > cloth.R ? Look.Hollin : Look.Tarsk;
            // Build multiplies two choices: a man with BroadHead and Hammer gets 1.05 * 1.1 =
            // 1.155. Helmet or Hood sets Hair to null, so HairOf is not handed on at all.
            return new("", realm with { Cloth = cloth, ClothDark = Of("Under", "3A2A28"), Trim = Of("Trim", "DDB670") })
            {
                Leather = Look.Hex(Has("Apron") ? "5A3A24" : "6A4A32"),
                Metal = isArmed ? Of("Metal", "9A9CA8") : Look.Hex(Has("Hammer") ? "70727C" : "7A5A40"),
                Arms = Pick<Func<Hero, Shape>>(
                    Weapons.None,
                    ("Hammer", Weapons.Hammer), ("Spear", Weapons.Spear), ("Staff", Weapons.Staff), ("Bow", Weapons.Bow),
                    ("Hilts", Weapons.TwinBlades), ("Hilt", Weapons.Sabre), ("Pack", People.Pack)),
                Build = (IsWoman ? 0.92f : Pick(0.97f, ("BroadHead", 1.05f))) * Pick(1, ("Hammer", 1.1f), ("Furs", 1.1f)),
                Hem = Pick(0.655f, ("Robe", 0.14f), ("Dress", 0.14f), ("Vest", 0.42f), ("Furs", 0.42f), ("Apron", 0.5f)),
                HasPlate = isArmed,
                HasCape = isArmed || Has("Robe"),
                HasEmblem = Has("Plate"),
                Face = FaceOf(),
                Hair = Has("Helmet") || Has("Hood") ? null : HairOf,
                Headgear = Has("Hood") ? Headgear.Hood : Headgear.Helmet,
                Skin = Of("Skin", "E8B894"),
                HairColor = Of("Hair", "4A3024"),
                Eye = Of("Eye", "6A4428"),
            };
        }

        private Face FaceOf() => (IsWoman
            ? Faces.Women[Pick(0, ("Hammer", 2), ("Plate", 3), ("Vest", 1))]
            : Faces.Men[Pick(0, ("BroadHead", 1), ("Glasses", 3))]) with
        {
            IsDistant = true,
            Beard = Pick(Beard.None, ("LongBeard", Beard.Long), ("Beard", Beard.Full), ("Stubble", Beard.Short), ("Moustache", Beard.Moustache)),
            HasScar = Has("Scar"),
            HasFreckles = Has("Freckles"),
            HasWrinkles = Has("Wrinkles"),
        };

        private Shape HairOf() => (IsWoman
            ? Hairs.Women[Pick(4, ("Braid", 3), ("Ponytail", 1), ("Bun", 5), ("BobHair", 2), ("LongHair", 0))]
            : Pick(Hairs.Men[4], ("Bald", Hairs.Tonsure), ("LongHair", Hairs.Men[1]), ("SweptHair", Hairs.Men[0])))().Coarsen();

        private Shape Worn()
        {
            var worn = new Shape();
            if (Has("Apron"))
                worn.Add(Apron());
            if (Has("Furs"))
                worn.Add([.. Enumerable.Range(0, 15).Select(Tuft)]);
            return worn;
        }

        /// <summary>A part of the fur round the shoulders.</summary>
        private static Shape Tuft(int number)
        {
            var (sine, cosine) = MathF.SinCos(number * MathF.Tau / 15);
            return Shape.Egg(new(sine * 0.2f, 1.49f - 0.02f * cosine, cosine * 0.13f - 0.01f), new(0.075f, 0.05f, 0.065f), Look.Hex(number % 2 == 0 ? "E4DAC6" : "C8BAA0"), Bones.Chest).Roughen(0.014f, 22, number);
        }

        private static Shape Apron() => Shape.Cloth(8, 9, static (u, v) =>
        {
            // Along the body, from the chest to the knees.
            var (height, side) = (float.Lerp(1.37f, 0.58f, v), u * 2 - 1);
            var (wide, deep) = height > 1.08f
                ? (float.Lerp(0.165f, 0.195f, (height - 1.08f) / 0.3f), float.Lerp(0.138f, 0.155f, (height - 1.08f) / 0.3f))
                : (float.Lerp(0.272f, 0.176f, (height - 0.58f) / 0.5f), float.Lerp(0.224f, 0.142f, (height - 0.58f) / 0.5f));
            var x = side * (height > 1.08f ? 0.105f : float.Lerp(0.2f, 0.155f, (height - 0.58f) / 0.5f));
            var color = v is < 0.05f or > 0.95f ? Look.Hex("64402A") : Color.Mix(Look.Hex("A87248"), Look.Hex("7C5034"), v);
            // Wraps the cloth round the body's ellipse. The side x is at most 0.88 of wide, and
            // the factor 0.7 flattens the curve further, so the number under the root stays
            // positive. The gap to the body grows from 0.016 at the top to 0.045 at the hem.
            return new(new(x, height, float.Lerp(0.016f, 0.045f, v) + deep * MathF.Sqrt(1 - x * x / (wide * wide) * 0.7f)), color, height > 1.2f ? Bones.Chest : Bones.Spine);
        }).Change(static corner => corner.Position.Y < 1 ? Figure.FollowLegs(corner) : corner);

        private Shape OnHead()
        {
            var worn = new Shape();
            if (Has("Headband"))
                worn.Add(Band(47, 60, Has("Bald") ? 0.005f : 0.031f, Of("Cloth", "8E2A26")));
            if (Has("Circlet"))
                worn.Add(Band(52, 57, 0.031f, Gold), Shape.Egg(Plain.At(0, 54, 0.036f), new(0.011f, 0.017f, 0.008f), Of("Trim", "DDB670"), Bones.Head).Glow());
            if (Has("Wreath"))
                worn.Add([.. Enumerable.Range(0, 16).Select(static i => Leaf(i * 22.5f, 50 + i % 2 * 9, 20))]);
            if (Has("Leaves"))
                worn.Add([.. Enumerable.Range(0, 3).Select(static i => Leaf(62 + i * 15, 44 + i * 11, 70))]);
            if (Has("Glasses"))
                worn.Add(Glasses());
            if (Has("Cap"))
                worn.Add(Cap());
            // Under a helmet ToHero gives no hair, so the braid that hangs out is added here. Its
            // dye is only a mark, which Settle in ToShape turns into the hair's colour.
            if (Has("Braid") && Has("Helmet"))
                worn.Add(new Strands(Plain).Plait((180, 96), 0.3f, 0.05f).ToShape().Dyed(Dye.Hair));
            return worn;
        }

        /// <summary>Around the hair, between two heights in degrees from the crown.</summary>
        private static Shape Band(float top, float bottom, float lift, Color color)
        {
            const int Sides = 28;
            var band = new Shape();
            for (var i = 0; i < Sides; i++)
                band.Quad(At(i, top), At(i + 1, top), At(i + 1, bottom), At(i, bottom));
            return band.Toward(static place => place - Skull.Center);

            // The band dips towards the back: the added angle is 0 at the front and 14 degrees
            // behind, so a top of 47 ends at 61. Side 28 falls on side 0 again, which closes the
            // ring.
            Corner At(int side, float down) => new(Plain.At(side * 360f / Sides, down + 14 * (1 - MathF.Cos(side * MathF.Tau / Sides)) / 2, lift), color, Bones.Head);
        }

        private static Shape Leaf(float around, float down, float tilt)
        {
            var place = Plain.At(around, down, 0.034f);
            // Turned while still at the origin, so it spins about its own middle; after Move the
            // same turns would swing it out of place. In a wreath, around % 45 is 0 or 22.5 by
            // turns, which alternates the two greens.
            return Shape.Egg(Vector3.Zero, new(0.012f, 0.034f, 0.005f), Look.Hex(around % 45 < 20 ? "7CC45C" : "4E9A54"), Bones.Head, 0).Turn(0, 0, tilt).Turn(0, around, 0).Move(place);
        }

        private static Shape Glasses()
        {
            // Fifteen knots make fourteen sides: the last repeats the first and closes the rim. Z
            // falls by 0.011 at the outer edge, so the rims follow the curve of the face.
            var glass = Shape.Tube(4, Gold, [.. Enumerable.Range(0, 15).Select(static i => MathF.SinCos(i * MathF.Tau / 14)).Select(static way =>
                new Knot(0.033f + 0.0225f * way.Sin, 1.702f + 0.0205f * way.Cos, 0.115f - 0.011f * way.Sin, 0.0022f, Bones.Head))]);
            return glass.Add(Shape.Tube(4, Gold, new(0.055f, 1.705f, 0.104f, 0.002f, Bones.Head), new(0.086f, 1.705f, 0.01f, 0.002f, Bones.Head)))
                .Paired().Add(Shape.Tube(4, Gold, new(-0.011f, 1.705f, 0.119f, 0.0022f, Bones.Head), new(0.011f, 1.705f, 0.119f, 0.0022f, Bones.Head)));
        }

        /// <summary>Soft, with a feather.</summary>
        private Shape Cap()
        {
            var (band, cloth, tilt) = (Of("Cloth", "8E2A26"), Of("Under", "3A2A28"), Angles.ToRotation(new(-10, 0, 7)));
            // The rings run upwards, and the last, with a radius of 0.004, all but closes the top.
            // They share one tilt, while the feather is placed without it.
            return Shape.Loft(
                14,
                new Ring(new(0, 1.782f, -0.004f), 0.118f, 0.13f, band, Bones.Head) { Tilt = tilt },
                new Ring(new(0, 1.815f, -0.006f), 0.122f, 0.134f, band, Bones.Head) { Tilt = tilt },
                new Ring(new(0.006f, 1.826f, -0.01f), 0.15f, 0.16f, cloth, Bones.Head) { Tilt = tilt },
                new Ring(new(0.012f, 1.862f, -0.016f), 0.142f, 0.15f, cloth, Bones.Head) { Tilt = tilt },
                new Ring(new(0.014f, 1.892f, -0.02f), 0.06f, 0.065f, cloth, Bones.Head) { Tilt = tilt },
                new Ring(new(0.014f, 1.896f, -0.02f), 0.004f, 0.004f, cloth, Bones.Head) { Tilt = tilt })
                .Add(Shape.Spike(new(0.128f, 1.8f, 0.02f), new(0.2f, 2, -0.13f), 0.022f, Look.Hex("F4ECD8"), Bones.Head));
        }
    }
}
