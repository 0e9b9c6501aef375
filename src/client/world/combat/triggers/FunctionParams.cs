/*
 * Defines small values that trigger columns hold: flags for kinds of actors, and camera settings.
 * SkillTriggerSource fills the structs field by field from separate attributes, which it does only
 * for structs outside any namespace.
 */
using System.Numerics;
using Engine;

/// <summary>Kinds of actors, as a skill's move names those who stop it.</summary>
[Flags]
public enum CollisionTypes
{
    None = 0,
    Monster = 1,
    EliteBoss = 2,
    /// <summary>
    /// Monster and EliteBoss together (1 | 2), so a test for either bit also matches Normal.
    /// </summary>
    Normal = 3,
    FieldBoss = 4,
    Character = 8,
    Bot = 16,
    All = -1,
}

/// <summary>A value below -999 leaves the camera's own.</summary>
[AnimationEvent_FuncParam]
public struct CamPropertyParam
{
    public float Pitch, Fov, Distance, TransitionTime, RetentionTime, RecoveryTime;
}

[AnimationEvent_FuncParam]
public struct CamShakeParam
{
    public float Power, Time;
    public Ease EaseType;
}

[AnimationEvent_FuncParam]
public struct CamShakeXYZParam
{
    public Vector3 Amount;
    public float Time;
    public Ease EaseType;
}

[AnimationEvent_FuncParam]
public struct ZoomParam
{
    public float Distance, ZoomingTime, DelayTime, ReturningTime;
    public Ease ZoomingEaseType, ReturningEaseType;
}

[AnimationEvent_FuncParam]
public struct CamColorFilterParam
{
    public Color Color;
    public float Density, StartTime, DelayTime, EndTime;
}
