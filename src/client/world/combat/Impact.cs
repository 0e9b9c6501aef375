using System.Numerics;
using Engine;

public enum ImpactTypes
{
    None = 0,
    Hitten = 1,
    KnockBack = 2,
    KnockDown = 3,
    Airborne = 4,
}

public enum DeathImpactTypes
{
    /// <summary>The usual slide, whatever the other fields say.</summary>
    Default = 0,
    Normal = 1,
    Knock = 2,
}

/// <summary>How a struck actor reacts.</summary>
public sealed class Impact(ImpactTypes impactType, float power, float angle, bool isImpactFromCenter, Vector3 impactPosition, float height)
{
    /// <summary>How high an airborne actor rises.</summary>
    public float Height = height;

    public Impact() : this(ImpactTypes.None, 0, 0, false, Vector3.Zero, 0) { }

    public ImpactTypes ImpactType { get; set; } = impactType;

    /// <summary>How far he is pushed.</summary>
    public float Power { get; set; } = power;

    /// <summary>Degrees by which the push is turned.</summary>
    public float Angle { get; set; } = angle;

    /// <summary>The push leads away from <see cref="ImpactPosition"/>, not along the attacker's facing.</summary>
    public bool IsImpactFromCenter { get; set; } = isImpactFromCenter;
    public Vector3 ImpactPosition { get; set; } = impactPosition;
}

/// <summary>How an actor slides when a hit kills him.</summary>
[Record]
public struct DeathImpact
{
    public DeathImpactTypes DeathType;
    public float DeathDistance;
    public float DeathTime;
    public Ease EaseType;
}

/// <summary>What stays stuck in a struck actor, such as an arrow.</summary>
[Record]
public struct AttachedEffect
{
    /// <summary>Empty for none.</summary>
    public string? Name;

    /// <summary>Degrees by which chance turns it about each axis.</summary>
    public float AngleRange;
}
