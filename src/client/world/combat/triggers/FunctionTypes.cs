/// <summary>What a trigger can do. Each has a data block and a method of the function player by the same name.</summary>
public enum FunctionTypes
{
    PlaySound = 0,
    PlaySoundByKey = 1,
    CamPropertyModify = 2,
    CamShake = 3,
    CamShakeTweened = 4,
    CamShakeXYZTweened = 5,
    CamAnimationStart = 6,
    CamPlaySkillAnimation = 7,
    CamLookAtFront = 8,
    FindTarget = 9,
    LookAtCurrentTarget = 10,
    SendDamageToCurrentTarget = 11,
    SendDamageToInRadius = 12,
    SendStateToInArc = 13,
    SendDamageToInArc = 14,
    SendDamageToInCube = 15,
    SendStateToCurrentTarget = 16,
    SendStateToInRadius = 17,
    SendStateToInCube = 18,
    ForceStop = 19,
    Move = 20,
    MoveWithDirection = 21,
    ChangeAnimationSpeed = 22,
    FireProjectile_MultiHit = 23,
    FireProjectile_SingleHitMultiShot = 24,
    FireProjectile_SingleHit = 25,
    FireProjectile_SingleHitWithExplosion = 26,
    FireProjectile_Bomb = 27,
    FireArcProjectile_SingleHitWithExplosion = 28,
    EnableActionCancelable = 29,
    BackgroundFade = 30,
    CameraZoom = 31,
    CameraViewMode = 32,
    ChangeLookAtSpeed = 33,
    SetMeshTrailRecord = 34,
    ChangeScale = 35,
    PlayTutorial = 36,
    CastingBar = 37,
    StartFuryEffect = 38,
    AwakenTransformStart = 39,
    AwakenTransformComplete = 40,
    LookAt = 41,
    MAX = 42,
}

/// <summary>Names the function type that a data block serves.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TriggerFunctionAttribute(FunctionTypes functionType) : Attribute
{
    public FunctionTypes FunctionType { get; } = functionType;
}

/// <summary>Marks a method as one that data may call by its name.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class EventFunctionAttribute : Attribute;

/// <summary>Marks a method as one that triggers may name, with a line for whoever writes them.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillTriggerFuncTypeAttribute(string description) : EventFunctionAttribute
{
    public string Description { get; } = description;
}

/// <summary>The server performs this function, too.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillTriggerFuncServerAttribute : Attribute;

/// <summary>The server needs this function's parameters.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SkillTriggerFuncServerParametersAttribute : Attribute;

/// <summary>A record that may be written as one text: <c>{Distance:3}{ZoomingTime:0.5}</c>.</summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class AnimationEvent_FuncParamAttribute : Attribute;
