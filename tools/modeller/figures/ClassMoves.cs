using static Modeller.Blows;

namespace Modeller;

/// <summary>Each class's guard, combo, evade and skills, by the names that the rows of its skills give as their clips.</summary>
public static class ClassMoves
{
    private static readonly Stance Ready = Moves.Ready;

    public static (string, Move)[] Archer()
    {
        var guard = Ready with { Twist = 34, Left = new(52, 30, -25, -8, 32), Right = new(70, 70) };
        return
        [
            .. Basics(guard, Roll(guard), Shoot(guard, 0.24f), Shoot(guard, 0.22f, crouch: 0.16f), Shoot(guard, 0.24f), Shoot(guard, 0.45f, crouch: 0.36f)),
            ("FanShot", Shoot(guard, 0.4f, crouch: 0.24f)),
            ("PiercingArrow", Shoot(guard.Lunge(), 0.7f, crouch: 0.3f)),
            ("ArrowRain", Shoot(guard, 0.5f, up: 58)),
            ("ThornSnare", Vault(guard)),
        ];
    }

    public static (string, Move)[] Mage()
    {
        var guard = Ready.Low(0.03f) with { Lean = 2, Right = new(58, 76, -48, -12), Left = new(60, 84, -120) };
        return
        [
            .. Basics(guard, Glide(guard), Cast(guard, 0.24f), Punch(guard, isLeft: true, wrist: -160), Cast(guard, 0.24f), Cast(guard, 0.45f)),
            ("Fireball", Cast(guard, 0.6f)),
            ("FrostRing", Summon(guard, 0.5f, wrist: 75)),
            ("FlameBreath", Cast(guard, 0.35f, pulses: 3)),
            ("Meteor", Summon(guard, 0.8f, wrist: 75)),
        ];
    }

    public static (string, Move)[] Guardian()
    {
        var guard = Ready with { Twist = 24, Left = new(46, 80, -90, -10, -32) };
        var behindShield = guard.Lunge(0.24f) with { Twist = 30, Lean = 22, Left = new(8, 70, -90, 0, -48) };
        return
        [
            .. Basics(guard, Roll(guard), Cut(guard, 50), Cut(guard, -75), Punch(guard, wrist: -22), Smash(guard)),
            ("ShieldBash", Move.From(guard, 0.9f, (0.25f, guard.Low(0.14f, -0.14f) with { Twist = -35 }), (0.37f, behindShield), (0.6f, behindShield)).Triggers(0.34f)),
            ("Charge", Charge(guard, behindShield, behindShield with { Lean = 8 })),
            ("Bulwark", Move.From(guard, 1, (0.25f, guard with { Left = new(-30, 70, -90, 10, -50) }), (0.4f, behindShield.Low(0.36f)), (0.75f, behindShield.Low(0.34f))).Triggers(0.38f)),
            ("Judgement", Summon(guard, 0.65f, wrist: -35)),
        ];
    }

    public static (string, Move)[] Titan()
    {
        var guard = Ready.Low(0.11f).Both(new(48, 104, -135, -18)) with { Lean = 12 };
        return
        [
            .. Basics(guard, Glide(guard), Punch(guard, isLeft: true), Punch(guard), Punch(guard, isLeft: true, tilt: -60), Smash(guard, wrist: -90)),
            ("Uppercut", Uppercut(guard)),
            ("Fissure", Smash(guard, wrist: -90).Stretched(1.1f)),
            ("BearRoar", Roar(guard)),
            ("Landslide", Smash(guard, jump: 1.5f, wrist: -90).Stretched(1.25f)),
        ];
    }

    public static (string, Move)[] Blader()
    {
        var guard = Ready.Low(0.13f) with { Lean = 14, Right = new(84, 40, -85, -28, 20), Left = new(55, 70, -95, -14) };
        var crossed = guard.Lunge(0.28f).Both(new(-95, 8, -20, 100)) with { Lean = 30, Twist = 0 };
        return
        [
            .. Basics(guard, Glide(guard), Cut(guard, 55).Stretched(0.8f), Cut(guard, 55, isLeft: true).Stretched(0.8f), Cut(guard, -85).Stretched(0.8f), Whirl(guard, 1, hop: 0.3f)),
            ("GaleDash", Charge(guard, Rush(guard), crossed)),
            ("WindBlade", Cut(guard, 90).Stretched(1.4f)),
            ("BladeDance", Flurry(guard, 5)),
            ("Tornado", Whirl(guard, 2, hop: 0.7f)),
        ];
    }

    public static (string, Move)[] Warrior()
    {
        var guard = Ready.Low(0.1f) with { Right = new(72, 50, -130, -6, 48) };
        return
        [
            .. Basics(guard, Roll(guard), Cut(guard, 45).Stretched(1.15f), Cut(guard, -80).Stretched(1.15f), Cut(guard, 90).Stretched(1.15f), Smash(guard, jump: 0.35f)),
            ("Whirlwind", Whirl(guard, 3)),
            ("LeapSmash", Smash(guard, jump: 1.4f).Stretched(1.2f)),
            ("WarCry", Roar(guard)),
            ("MagmaCleave", Smash(guard).Stretched(1.3f)),
        ];
    }

    private static IEnumerable<(string, Move)> Basics(Stance guard, Move evade, params Move[] combo) =>
        [("Idle", Moves.Breathing(guard, 1.8f)), ("Evade", evade), .. combo.Select(static (blow, step) => ($"Attack{step + 1}", blow))];
}
