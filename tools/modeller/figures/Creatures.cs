/*
 * Lists the monsters built on blob, crawler, flyer and four-legged rigs. Each entry joins a name,
 * a rig, a size factor and two functions, one for the shape and one for the moves, which run when
 * called and not when the table is made. Side parts are drawn at positive X, and Paired supplies
 * the others. Rig and shape are tied by bone names and by coordinates written in both places, so a
 * joint and the geometry around it have to change together. The four-legged creatures all go
 * through Beast and add their own features.
 */
using static Modeller.BodyPlan;
using static Modeller.Look;
using static Modeller.Shape;

namespace Modeller;

/// <summary>The monsters that do not walk on two legs. Each is drawn about a metre high and then brought to its size.</summary>
public static partial class Creatures
{
    private static readonly Color Ivory = Hex("F0E6CC"), Dark = Hex("1C1820");
    private static readonly Vector3 LongNeck = new(0, 0.3f, 0.22f);

    private static readonly Rig BlobRig = new(new(Bones.Hips, Bones.Root, Vector3.Zero), new(Bones.Head, Bones.Hips, new(0, 0.35f, 0)));

    /// <summary>
    /// Positions are absolute, not offsets from the parent: TailEnd sits at (0, 0.85, -0.65), the
    /// very point of the scorpion's third tail segment. Each leg has a single joint and swings as
    /// one stiff piece. ArmR carries the scorpion's claw but the spider's foremost leg.
    /// </summary>
    private static readonly Rig CrawlerRig = new(
        new(Bones.Hips, Bones.Root, new(0, 0.36f, 0)),
        new(Bones.Head, Bones.Hips, new(0, 0.38f, 0.3f)),
        new(Bones.Tail, Bones.Hips, new(0, 0.42f, -0.35f)),
        new(Bones.TailEnd, Bones.Tail, new(0, 0.85f, -0.65f)),
        new(Bones.ArmR, Bones.Hips, new(0.18f, 0.36f, 0.3f)),
        new(Bones.FrontLegR, Bones.Hips, new(0.18f, 0.36f, 0.15f)),
        new(Bones.MiddleLegR, Bones.Hips, new(0.18f, 0.36f, 0)),
        new(Bones.ThighR, Bones.Hips, new(0.18f, 0.36f, -0.15f)));

    /// <summary>
    /// WingR and WingTipR repeat the shoulder and wrist that Bat passes to Wing, so the skin folds
    /// where the wrist is drawn.
    /// </summary>
    private static readonly Rig FlyerRig = new(
        new(Bones.Hips, Bones.Root, new(0, 1.3f, 0)),
        new(Bones.Head, Bones.Hips, new(0, 1.42f, 0.05f)),
        new(Bones.Tail, Bones.Hips, new(0, 1.15f, -0.05f)),
        new(Bones.WingR, Bones.Hips, new(0.12f, 1.38f, 0)),
        new(Bones.WingTipR, Bones.WingR, new(0.5f, 1.52f, 0.05f)));

    /// <summary>
    /// Must stay below the rigs and LongNeck: static fields are set in the order of the text, and
    /// an entry made earlier would take values not yet set. The neck given to BeastRig has to equal
    /// the one the shape function gives to Beast, as (0, -0.2, 0) does for the boar; otherwise the
    /// head would turn about a point away from where it is drawn.
    /// </summary>
    public static readonly Monster[] All =
    [
        new("EmberSlime", BlobRig, 1, static () => Slime(Hex("E8622A"), Hex("FFC040"), isBurning: true), static () => Blob.Moves(1, "Spirit", Bite())),
        new("MossSlime", BlobRig, 1, static () => Slime(Hex("48B0A0"), Hex("A8E060"), isBurning: false), static () => Blob.Moves(1, "Spirit", Bite())),
        new("Sporeling", BlobRig, 1.1f, Mushroom, static () => Blob.Moves(1, "Spirit", Bite(), Spit(0.9f))),
        new("AshWolf", BeastRig(default), 1.05f, Wolf, static () => FourLegs.Moves(1, "Beast", Bite(), Pounce)),
        new("BriarBoar", BeastRig(new(0, -0.2f, 0)), 1.1f, Boar, static () => FourLegs.Moves(1, "Beast", Bite(), Ram)),
        new("ElderBear", BeastRig(new(0, -0.08f, 0)), 1.65f, Bear, static () => FourLegs.Moves(1.65f, "Beast", Bite(lunge: 0.25f), Stomp(1))),
        new("RockScorpion", CrawlerRig, 1.05f, Scorpion, static () => Crawler.Moves(1, "Stone", Bite(), Sting)),
        new("ThicketSpider", CrawlerRig, 1.1f, Spider, static () => Crawler.Moves(1, "Beast", Bite(), Spit(0.6f))),
        new("CaveBat", FlyerRig, 1, Bat, static () => Flyer.Moves(1, "Beast", Bite(), Spit(0.9f))),
        new("GroveWisp", FlyerRig, 1, Wisp, static () => Flyer.Moves(1, "Spirit", Spit(0.55f), Spit(0.9f))),
        new("GateSeal", BlobRig, 3.4f, Seal, static () => Blob.Moves(0.2f, "Stone", Bite())),
        new("GoldChest", BlobRig, 1.5f, static () => Chest(Hex("7C4A2C"), Hex("F0BC40")), static () => Blob.Moves(1, "Stone", Bite(), Spit(0.9f))),
        new("SilverChest", BlobRig, 1.25f, static () => Chest(Hex("5C5468"), Hex("C8D4E4")), static () => Blob.Moves(1, "Stone", Bite(), Spit(0.9f))),
        new("CinderDrake_1", BeastRig(LongNeck), 2.5f, static () => Drake(Hex("8A2E26"), Hex("D89A50"), isAblaze: false), DrakesMoves),
        new("CinderDrake_2", BeastRig(LongNeck), 2.65f, static () => Drake(Hex("54404E"), Hex("FF7A28"), isAblaze: true), DrakesMoves),
    ];

    /// <summary>A wing of skin between a shoulder, a wrist and three fingers.</summary>
    private static Shape Wing(Vector3 shoulder, Vector3 wrist, float span, Color bone, Color skin)
    {
        Corner Tip(float x, float y, float z) => new(wrist + new Vector3(x, y, z) * span, skin, Bones.WingTipR);
        var end = Tip(1, -0.05f, -0.2f);
        // The wrist is the hub, and the other corners follow the rim from the leading tip to the
        // shoulder; swapping two would fold the skin over itself. The rim goes out about one span
        // for a fingertip and back to about 0.7 for the notch after it. The last two corners
        // follow WingR, so the skin stretches when the wrist bends.
        var wing = Fan(new(wrist, bone, Bones.WingR), end, Tip(0.55f, -0.25f, -0.35f), Tip(0.55f, -0.55f, -0.7f), Tip(0.15f, -0.45f, -0.5f), Tip(-0.1f, -0.65f, -0.8f), new(shoulder + new Vector3(0, -0.2f, -0.5f) * span, skin, Bones.WingR), new(shoulder, bone, Bones.WingR));
        return wing.Add(Spike(wrist, end.Position, 0.025f, bone, Bones.WingTipR), Tube(4, bone, new(shoulder.X, shoulder.Y, shoulder.Z, 0.04f, Bones.WingR), new(wrist.X, wrist.Y, wrist.Z, 0.028f, Bones.WingR)));
    }

    /// <summary>
    /// Both drakes share these. Walk and Move are picked out by name and passed through Steps, and
    /// the rest go on untouched; under other names they would miss Steps without any error.
    /// SkillFury is appended as an entry of its own, with a stomp of 1.3 against the ordinary 1.1.
    /// </summary>
    private static (string, Move)[] DrakesMoves() =>
    [
        .. FourLegs.Moves(3.5f, "Beast", Bite(lunge: 0.08f).Stretched(1.4f), Spit(1.1f, pulses: 3), Sweep, Stomp(1.1f))
            .Select(static item => item.Item1 is "Walk" or "Move" ? (item.Item1, item.Item2.Steps()) : item),
        ("SkillFury", FourLegs.Acting(Stomp(1.3f))),
    ];

    private static Rig BeastRig(Vector3 neck) => new(BeastJoints(neck));

    /// <summary>
    /// The neck shifts Head and Jaw together and leaves the other joints alone: the boar's -0.2
    /// lowers them to 0.6 and 0.56. Every beast gets wing joints, but only the drakes bind geometry
    /// to them.
    /// </summary>
    private static Joint[] BeastJoints(Vector3 neck) =>
    [
        new(Bones.Hips, Bones.Root, new(0, 0.62f, -0.35f)),
        new(Bones.Head, Bones.Hips, new Vector3(0, 0.8f, 0.5f) + neck),
        new(Bones.Jaw, Bones.Head, new Vector3(0, 0.76f, 0.64f) + neck),
        new(Bones.Tail, Bones.Hips, new(0, 0.68f, -0.52f)),
        new(Bones.TailEnd, Bones.Tail, new(0, 0.58f, -0.85f)),
        new(Bones.ArmR, Bones.Hips, new(0.16f, 0.58f, 0.3f)),
        new(Bones.ForearmR, Bones.ArmR, new(0.16f, 0.3f, 0.28f)),
        new(Bones.ThighR, Bones.Hips, new(0.16f, 0.58f, -0.36f)),
        new(Bones.ShinR, Bones.ThighR, new(0.16f, 0.3f, -0.4f)),
        new(Bones.WingR, Bones.Hips, new(0.14f, 0.82f, 0.2f)),
        new(Bones.WingTipR, Bones.WingR, new(0.55f, 1.25f, 0.15f)),
    ];

    /// <summary>
    /// The point given must lie on the body's surface: the slime's is about 0.41 from the axis,
    /// where the body's radius is about 0.42. The glint goes 0.028 ahead, nearly the dark egg's
    /// half depth of 0.035, so that it breaks through the front.
    /// </summary>
    private static Shape Face(float apart, float height, float ahead) => Egg(new(apart, height, ahead), new(0.055f, 0.08f, 0.035f), Dark, Bones.Head)
        .Add(Egg(new(apart + 0.012f, height + 0.03f, ahead + 0.028f), new(0.018f), Color.White, Bones.Head, 0))
        .Paired();

    /// <summary>
    /// The two lower rings follow Hips and the upper three Head, so the body stretches between
    /// heights 0.12 and 0.32 when the head joint moves.
    /// </summary>
    private static Shape Slime(Color body, Color crest, bool isBurning)
    {
        var slime = Loft(
            10,
            new Ring(default, 0.36f, 0.36f, body, Bones.Hips),
            new Ring(new(0, 0.12f, 0), 0.48f, 0.48f, body, Bones.Hips),
            new Ring(new(0, 0.32f, 0), 0.46f, 0.46f, body, Bones.Head),
            new Ring(new(0, 0.52f, 0), 0.33f, 0.33f, Color.Mix(body, crest, 0.3f), Bones.Head),
            new Ring(new(0, 0.65f, 0), 0.13f, 0.13f, Color.Mix(body, crest, 0.6f), Bones.Head)).Add(Face(0.15f, 0.38f, 0.385f));
        // Turns of 180, 300 and 420 degrees put the tallest tuft, 0.95 high, at the back and those
        // of 0.88 and 0.81 towards the front sides. Burning tufts lean out by 0.06, the others by
        // 0.2.
        for (var i = 0; i < 3; i++)
        {
            var tuft = Spike(new(0, 0.58f, 0.04f), new(0, 0.95f - i * 0.07f, isBurning ? 0.1f : 0.24f), 0.09f, crest, Bones.Head).Turn(0, i * 120 + 180, 0);
            slime.Add(isBurning ? tuft.Glow() : tuft);
        }
        return slime.Shade(0, 0.5f, 0.7f);
    }

    /// <summary>It fights nobody: a crystal above a plinth, and four smaller ones around it.</summary>
    private static Shape Seal()
    {
        var (stone, low, high) = (Hex("7C7890"), Hex("5C8CE8"), Hex("D8F4FF"));
        var seal = Loft(8, new Ring(default, 0.44f, 0.44f, stone, Bones.Hips), new Ring(new(0, 0.1f, 0), 0.38f, 0.38f, stone, Bones.Hips), new Ring(new(0, 0.16f, 0), 0.2f, 0.2f, Dark, Bones.Hips));
        // The plinth ends at 0.16 and the crystal starts at 0.22; that gap, about 0.2 after
        // scaling by 3.4, makes it float.
        seal.Add(Loft(6, new Ring(new(0, 0.22f, 0), 0.03f, 0.03f, low, Bones.Hips), new Ring(new(0, 0.5f, 0), 0.2f, 0.2f, low, Bones.Hips), new Ring(new(0, 1, 0), 0.01f, 0.01f, high, Bones.Hips)).Glow());
        for (var i = 0; i < 4; i++)
            seal.Add(Spike(new(0, 0.1f, 0.34f), new(0, 0.42f, 0.4f), 0.06f, high, Bones.Hips).Glow().Turn(0, i * 90 + 45, 0));
        return seal;
    }

    /// <summary>Its lid is its head: it has teeth, and eyes in the dark behind them.</summary>
    private static Shape Chest(Color wood, Color metal)
    {
        // The glowing slab, from 0.39 to 0.45, fills the space below the lid's blocks, which start
        // at 0.46, and comes into view when the lid lifts.
        var chest = Block(1, 0.4f, 0.7f, wood).Add(Block(1.05f, 0.07f, 0.75f, metal).Move(0, 0.34f, 0), Block(0.9f, 0.06f, 0.6f, metal).Move(0, 0.39f, 0).Glow());
        chest.Add(Block(1, 0.3f, 0.7f, wood, 0.78f, Bones.Head).Move(0, 0.47f, 0), Block(1.05f, 0.07f, 0.75f, metal, 1, Bones.Head).Move(0, 0.46f, 0), Block(0.2f, 0.2f, 0.08f, metal, 1, Bones.Head).Move(0, 0.5f, 0.37f));
        // The strap is cut in two so that its upper piece can rise with the lid. Its depth of 0.74
        // stands 0.02 proud of the wood at front and back, which keeps the surfaces from
        // coinciding.
        chest.Add(Block(0.1f, 0.41f, 0.74f, metal).Move(0.34f, 0, 0).Add(Block(0.1f, 0.32f, 0.74f, metal, 0.78f, Bones.Head).Move(0.34f, 0.47f, 0)).Paired());
        for (var i = 0; i < 4; i++)
            chest.Add(Spike(new(0.08f + i * 0.12f, 0.47f, 0.34f), new(0.08f + i * 0.12f, 0.36f, 0.37f), 0.035f, Ivory, Bones.Head).Paired());
        return chest.Add(Egg(new(0.2f, 0.6f, 0.34f), new(0.07f, 0.05f, 0.03f), Hex("FF7030"), Bones.Head, 0).Glow().Paired());
    }

    private static Shape Mushroom()
    {
        var cap = Hex("A8407C");
        var body = Tube(8, Ivory, new(0, 0, 0, 0.22f, Bones.Hips), new(0, 0.15f, 0, 0.3f, Bones.Hips), new(0, 0.42f, 0, 0.26f, Bones.Head), new(0, 0.7f, 0, 0.2f, Bones.Head));
        body.Add(Tube(10, cap, new(0, 0.66f, 0, 0.5f, Bones.Head, Ivory), new(0, 0.72f, 0, 0.56f, Bones.Head), new(0, 0.92f, 0, 0.42f, Bones.Head), new(0, 1.06f, 0, 0.15f, Bones.Head)));
        // Even spots sit low on the cap, at 0, 106, 212 and 318 degrees, and odd ones high, at 53,
        // 159 and 265, so that no two share a direction.
        for (var i = 0; i < 7; i++)
            body.Add(Egg(i % 2 == 0 ? new(0, 0.83f, 0.46f) : new(0, 0.98f, 0.27f), new(0.08f, 0.06f, 0.07f), Ivory, Bones.Head, 0).Turn(0, i * 53, 0));
        return body.Add(Face(0.1f, 0.44f, 0.23f), Spike(new(0.22f, 0.32f, 0.05f), new(0.46f, 0.2f, 0.16f), 0.07f, Ivory, Bones.Head).Paired()).Shade(0, 0.8f, 0.7f);
    }

    /// <summary>Trunk, legs and head; the head is moved by the neck, as in its rig.</summary>
    private static Shape Beast(Color fur, Color light, float girth, float legs, Vector3 neck, Shape features)
    {
        // Radii are shares of girth, from the rump forward. The last ring but one takes 0.4 of the
        // neck and is shared by Hips and Head, and the last takes all of it, so the neck leads
        // smoothly to the moved head: for the drakes they lie 0.84 and 1.12 high. Paint runs
        // before head and legs are added, so the light belly stays on the trunk.
        var trunk = Tube(
            8, fur,
            new(0, 0.64f, -0.58f, girth * 0.45f, Bones.Hips), new(0, 0.63f, -0.38f, girth * 0.9f, Bones.Hips), new(0, 0.64f, -0.08f, girth * 0.85f, Bones.Hips),
            new(0, 0.65f, 0.24f, girth * 1.12f, Bones.Hips), new(0, 0.72f + neck.Y * 0.4f, 0.43f + neck.Z * 0.4f, MathF.Min(girth * 0.8f, 0.24f), Pull.Between(Bones.Hips, Bones.Head, 0.3f)),
            new(0, 0.82f + neck.Y, 0.56f + neck.Z, 0.12f, Bones.Head)).Paint((place, color) => place.Y < 0.56f ? light : color);
        // Head, jaw and features are drawn for a neck of zero and moved together at the end, so
        // callers place ears, horns and tusks around (0, 0.84, 0.6) whatever the neck.
        var head = Egg(new(0, 0.84f, 0.6f), new(0.15f, 0.14f, 0.17f), fur, Bones.Head).Add(
            Tube(5, light, new(0, 0.75f, 0.62f, 0.07f, Bones.Jaw), new(0, 0.73f, 0.86f, 0.035f, Bones.Jaw)),
            features);
        return trunk.Add(head.Move(neck), Leg(Bones.ArmR, 0.3f, 0.28f).Add(Leg(Bones.ThighR, -0.34f, -0.42f)).Paired());

        // Here upper + 1 has to be the lower bone, so ForearmR must directly follow ArmR in the
        // enum, and ShinR must follow ThighR. Both share the ring at the knee, which lets it bend.
        Shape Leg(Bones upper, float top, float knee)
        {
            // Keeps slim animals from standing with their legs too close: the wolf's 0.2 * 0.68 =
            // 0.136 becomes 0.15, while the bear keeps about 0.21.
            var side = MathF.Max(0.15f, girth * 0.68f);
            return Tube(6, fur, new(side * 0.8f, 0.78f, top, legs * 0.6f, upper), new(side, 0.58f, top, legs * 2, upper), new(side, 0.3f, knee, legs, Pull.Between(upper, upper + 1)), new(side, 0.04f, knee + 0.02f, legs * 0.8f, upper + 1, light))
                .Add(Egg(new(side, 0.04f, knee + 0.06f), new(legs * 1.15f, 0.05f, legs * 1.6f), light, upper + 1, 0));
        }
    }

    /// <summary>Snout, nose, fangs and eyes.</summary>
    private static Shape Muzzle(Color color, Color nose, float length, float width, Color eyes) =>
        Tube(6, color, new(0, 0.83f, 0.66f, 0.1f, Bones.Head), new(0, 0.8f, 0.66f + length, width, Bones.Head)).Add(
            Egg(new(0, 0.81f, 0.67f + length), new(width * 0.8f, width * 0.7f, 0.03f), nose, Bones.Head, 0),
            Spike(new(0.04f, 0.78f, 0.61f + length), new(0.04f, 0.69f, 0.62f + length), 0.016f, Ivory, Bones.Head).Add(Monster.Eye(new(0.085f, 0.89f, 0.715f), 0.026f, eyes)).Paired());

    private static Shape Ridge(int count, float height, float length, Color color)
    {
        var ridge = new Shape();
        for (var i = 0; i < count; i++)
        {
            // Spreads the spikes from the shoulders back: four of them stand at 0.35, 0.15, -0.05
            // and -0.25. Their lengths shrink on the way, here to 0.625 of the full one.
            var along = 0.35f - 0.8f * i / count;
            ridge.Add(Spike(new(0, height - i * 0.012f, along), new(0, height + length * (1 - 0.5f * i / count), along - 0.12f), 0.07f, color, Bones.Hips));
        }
        return ridge;
    }

    private static Shape Wolf()
    {
        var (fur, light) = (Hex("646A7A"), Hex("C4C2C0"));
        var features = Muzzle(light, Dark, 0.25f, 0.045f, Hex("FFA020")).Add(Spike(new(0.08f, 0.92f, 0.55f), new(0.12f, 1.12f, 0.52f), 0.06f, fur, Bones.Head).Paired());
        return Beast(fur, light, 0.2f, 0.052f, default, features).Add(
            Ridge(4, 0.82f, 0.16f, Hex("3C3E4C")),
            Tube(6, fur, new(0, 0.68f, -0.52f, 0.04f, Bones.Tail), new(0, 0.6f, -0.8f, 0.1f, Bones.Tail), new(0, 0.48f, -1.1f, 0.01f, Bones.TailEnd, light)));
    }

    private static Shape Boar()
    {
        var fur = Hex("74503A");
        var features = Muzzle(fur, Hex("D89088"), 0.22f, 0.085f, Hex("F04020")).Add(
            Tube(4, Ivory, new(0.07f, 0.76f, 0.8f, 0.03f, Bones.Head), new(0.16f, 0.82f, 0.92f, 0.026f, Bones.Head), new(0.16f, 1, 0.95f, 0.003f, Bones.Head))
                .Add(Spike(new(0.1f, 0.92f, 0.58f), new(0.24f, 1.05f, 0.56f), 0.06f, fur, Bones.Head)).Paired());
        return Beast(fur, Hex("4A3428"), 0.3f, 0.06f, new(0, -0.2f, 0), features)
            .Add(Ridge(6, 0.9f, 0.26f, Hex("7CA040")), Spike(new(0, 0.7f, -0.55f), new(0, 0.52f, -0.75f), 0.03f, fur, Bones.Tail));
    }

    private static Shape Bear()
    {
        var fur = Hex("58402E");
        var features = Muzzle(Hex("B09470"), Dark, 0.18f, 0.065f, Hex("A0F070")).Add(Egg(new(0.12f, 0.97f, 0.55f), new(0.055f, 0.055f, 0.03f), fur, Bones.Head, 0).Paired());
        // The hump is roughened before it joins the body, so the fur stays smooth. Its top is at
        // 0.88 + 0.15 = 1.03, and the ridge, rooted at 0.96 and a little lower, grows out of it.
        return Beast(fur, Hex("3A2A20"), 0.31f, 0.095f, new(0, -0.08f, 0), features)
            .Add(Egg(new(0, 0.88f, 0.12f), new(0.26f, 0.15f, 0.36f), Hex("5E8A44"), Bones.Hips).Roughen(0.03f, 9, 2), Ridge(3, 0.96f, 0.2f, Hex("A8AC9C")));
    }

    private static Shape Drake(Color scales, Color belly, bool isAblaze)
    {
        var features = Muzzle(scales, Dark, 0.27f, 0.055f, Hex("FFE040")).Add(
            Spike(new(0.07f, 0.93f, 0.57f), new(0.17f, 1.14f, 0.28f), 0.045f, Ivory, Bones.Head).Add(Spike(new(0.12f, 0.82f, 0.55f), new(0.27f, 0.86f, 0.38f), 0.035f, belly, Bones.Head)).Paired());
        // The spike at the tail's end belongs to the ridge and so glows with it, though it follows
        // TailEnd and not Hips.
        var ridge = Ridge(7, 0.82f, isAblaze ? 0.32f : 0.2f, belly).Add(Spike(new(0, 0.42f, -1.38f), new(0, 0.42f, -1.7f), 0.09f, belly, Bones.TailEnd));
        // The wing's shoulder and wrist repeat the WingR and WingTipR joints of BeastJoints. The
        // tail's first ring stays on Hips, which keeps its root in the trunk while the rest
        // swings.
        return Beast(scales, belly, 0.22f, 0.07f, LongNeck, features).Add(
            isAblaze ? ridge.Glow() : ridge,
            Tube(6, scales, new(0, 0.65f, -0.48f, 0.15f, Bones.Hips), new(0, 0.56f, -0.85f, 0.09f, Bones.Tail), new(0, 0.42f, -1.42f, 0.03f, Bones.TailEnd)),
            Wing(new(0.14f, 0.82f, 0.2f), new(0.55f, 1.25f, 0.15f), 0.8f, scales, Color.Mix(belly, scales, 0.35f)).Paired());
    }

    private static Shape CrawlersLegs(Color color, Color tip, float knee, float reach)
    {
        var legs = new Shape();
        // The factors 2.3 and 3.6 fan the legs out: the front one leaves the body at 0.15, has its
        // knee at 0.345 and its foot at 0.54, the hind one does the same backwards, and the middle
        // one stays at 0.
        foreach (var (bone, along) in ((Bones, float)[])[(Bones.FrontLegR, 0.15f), (Bones.MiddleLegR, 0), (Bones.ThighR, -0.15f)])
            legs.Add(Tube(5, color, new(0.15f, 0.36f, along, 0.05f, bone), new(reach * 0.62f, knee, along * 2.3f, 0.045f, bone), new(reach, 0, along * 3.6f, 0.01f, bone, tip)));
        return legs.Paired();
    }

    private static Shape Scorpion()
    {
        var (shell, dark) = (Hex("B0703C"), Hex("54342A"));
        var claw = Tube(5, shell, new(0.16f, 0.36f, 0.3f, 0.05f, Bones.ArmR), new(0.42f, 0.38f, 0.48f, 0.05f, Bones.ArmR), new(0.38f, 0.36f, 0.68f, 0.13f, Bones.ArmR)).Add(
            Spike(new(0.44f, 0.36f, 0.68f), new(0.34f, 0.36f, 1.05f), 0.08f, dark, Bones.ArmR),
            Spike(new(0.3f, 0.36f, 0.68f), new(0.22f, 0.36f, 0.94f), 0.055f, dark, Bones.ArmR),
            Monster.Eye(new(0.07f, 0.45f, 0.47f), 0.03f, Hex("80F0C0")));
        var body = CrawlersLegs(shell, dark, 0.48f, 0.72f).Add(claw.Paired(), Egg(new(0, 0.38f, 0.34f), new(0.19f, 0.12f, 0.19f), dark, Bones.Head));
        for (var i = 0; i < 3; i++)
            body.Add(Egg(new(0, 0.4f, 0.14f - i * 0.21f), new(0.28f - i * 0.03f, 0.17f, 0.18f), shell, Bones.Hips));
        // The tail climbs backwards to -0.65 and then bends forward over the back. Segments up to
        // the third, which lies on TailEnd's joint, follow Tail and the last two TailEnd, so it
        // bends there without a break.
        Vector3[] tail = [new(0, 0.5f, -0.48f), new(0, 0.66f, -0.61f), new(0, 0.85f, -0.65f), new(0, 1.02f, -0.57f), new(0, 1.12f, -0.41f)];
        for (var i = 0; i < tail.Length; i++)
            body.Add(Egg(tail[i], new(0.125f - i * 0.005f), i % 2 == 0 ? shell : dark, i < 3 ? Bones.Tail : Bones.TailEnd, 0));
        return body.Add(Spike(tail[^1], new(0, 1.02f, -0.08f), 0.06f, Hex("80E060"), Bones.TailEnd).Glow());
    }

    private static Shape Spider()
    {
        var (shell, mark) = (Hex("3C3450"), Hex("B8D848"));
        // ArmR serves as a fourth pair of legs: with the three from CrawlersLegs that makes eight.
        var half = Tube(5, shell, new(0.15f, 0.36f, 0.25f, 0.05f, Bones.ArmR), new(0.34f, 0.68f, 0.55f, 0.045f, Bones.ArmR), new(0.42f, 0, 0.92f, 0.01f, Bones.ArmR, mark)).Add(
            Spike(new(0.07f, 0.34f, 0.47f), new(0.04f, 0.14f, 0.56f), 0.04f, Ivory, Bones.Head),
            Monster.Eye(new(0.055f, 0.43f, 0.5f), 0.04f, Hex("F03030")),
            Monster.Eye(new(0.12f, 0.47f, 0.44f), 0.026f, Hex("F03030")));
        // The abdomen's marks lie above 0.66, where the sine exceeds 0.3. A factor of 22 repeats
        // them every 0.29 or so, which gives about three along its length of 0.84.
        return CrawlersLegs(shell, mark, 0.7f, 0.85f).Add(
            half.Paired(),
            Egg(new(0, 0.38f, 0.05f), new(0.22f, 0.16f, 0.27f), shell, Bones.Hips),
            Egg(new(0, 0.39f, 0.36f), new(0.16f, 0.14f, 0.16f), shell, Bones.Head),
            Egg(new(0, 0.56f, -0.5f), new(0.34f, 0.31f, 0.42f), shell, Bones.Tail, 2).Paint((place, color) => place.Y > 0.66f && MathF.Sin(place.Z * 22) > 0.3f ? mark : color));
    }

    private static Shape Bat()
    {
        var fur = Hex("4A3850");
        var half = Wing(new(0.12f, 1.38f, 0), new(0.5f, 1.52f, 0.05f), 0.55f, fur, Hex("A85068")).Add(
            Spike(new(0.08f, 1.58f, 0.08f), new(0.18f, 1.86f, 0.05f), 0.07f, fur, Bones.Head),
            Spike(new(0.04f, 1.45f, 0.22f), new(0.04f, 1.35f, 0.24f), 0.018f, Ivory, Bones.Head),
            Spike(new(0.07f, 1.14f, -0.05f), new(0.1f, 0.92f, -0.1f), 0.04f, Dark, Bones.Tail),
            Monster.Eye(new(0.06f, 1.54f, 0.22f), 0.03f, Hex("FFD030")));
        return half.Paired().Add(Egg(new(0, 1.28f, 0), new(0.17f, 0.22f, 0.16f), fur, Bones.Hips), Egg(new(0, 1.51f, 0.1f), new(0.15f, 0.13f, 0.14f), fur, Bones.Head));
    }

    private static Shape Wisp()
    {
        var (glow, deep) = (Hex("0888F8"), Hex("0030FF"));
        // Glow is called before the face is added, so the eyes stay dark against the flame.
        var flame = Tube(7, glow, new(0, 0.7f, -0.25f, 0.01f, Bones.Tail, deep), new(0, 1.05f, -0.06f, 0.14f, Bones.Tail, deep), new(0, 1.32f, 0, 0.27f, Bones.Hips), new(0, 1.54f, 0, 0.22f, Bones.Head), new(0, 1.9f, -0.12f, 0.01f, Bones.Head)).Glow();
        var leaves = Egg(new(0.42f, 1.42f, -0.05f), new(0.2f, 0.025f, 0.1f), Hex("8CD868"), Bones.WingR, 0).Add(Egg(new(0.7f, 1.54f, 0), new(0.06f), glow, Bones.WingTipR, 0).Glow());
        return flame.Add(Face(0.09f, 1.42f, 0.225f), leaves.Paired());
    }
}
