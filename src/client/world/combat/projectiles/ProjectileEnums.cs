[Flags]
public enum ExpiredTypes
{
    Distance = 1,
    Time = 2,
    Hit = 4,
}

/// <summary>When a projectile explodes. It does so on contact only with <see cref="Hit"/> alone.</summary>
[Flags]
public enum ExplosionTypes
{
    None = 0,
    ExpiredDistance = 1,
    ExpiredTime = 2,
    Hit = 4,
}

public enum DamageTypes
{
    Collision = 0,
    Explosion = 1,
}

public enum MovingTypes
{
    StraightLine = 0,
    Parabola = 1,
}

/// <summary>When a projectile turns to face its velocity.</summary>
public enum RotateTypes
{
    None = 0,
    OnStart = 1,
    OnUpdate = 2,
}

/// <summary>Where a projectile starts: at the attacker or at his target.</summary>
public enum TargetTypes
{
    Self = 0,
    Target = 1,
}
