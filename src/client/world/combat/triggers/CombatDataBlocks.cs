/*
 * Holds the parameters of the aiming, damage and state functions as columns: each public array is
 * one column, and one offset picks the same row from a block's arrays. SkillTriggerSource grows
 * those arrays together as it reads a trigger, and takes the attribute names from the field names
 * without their m_. Invoke gathers the row at its offset and hands it to the function player,
 * which does the work. The abstract classes hold columns that several functions share, while Blow
 * and SkillArc bundle values for the call.
 */
using System.Numerics;
using Player = AnimationEventController_FunctionPlayer;

// The parameters of the functions that aim, hit and apply states. Lengths are metres in the user's frame, angles degrees.

[TriggerFunction(FunctionTypes.FindTarget)]
public sealed class FindTargetDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// The row has nothing to add to this call: FindTarget takes its range from the actor's current
    /// skill level, plus 2 for a monster or 2.5 otherwise.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.FindTarget();
}

[TriggerFunction(FunctionTypes.LookAtCurrentTarget)]
public sealed class LookAtCurrentTargetDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// Works with the target or the stick as they stand at the call, so a FindTarget meant to count
    /// here has to run earlier.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.LookAtCurrentTarget();
}

[TriggerFunction(FunctionTypes.LookAt)]
public sealed class LookAtDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// In world coordinates, unlike the offsets below. A Vector3 is read from one attribute,
    /// WorldPosition.
    /// </summary>
    public Vector3[] m_WorldPosition = [];

    public override void Invoke(Player player, int offset) => player.LookAt(m_WorldPosition[offset]);
}

/// <summary>What a blow does to whomever it reaches.</summary>
/// <param name="StopMotionTime">For so long attacker and targets freeze.</param>
public readonly record struct Blow(
    float DamageRatio, ImpactTypes ImpactType, float ImpactPower, float ImpactAngle, DeathImpact DeathParam, float StopMotionTime,
    bool DontLookAt, AudioKey Sound, bool IsImpactFromCenter = false, float AirborneHeight = 0);

public abstract class DamageDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// An entry without DamageRatio gets 1 from the reader's defaults, while the other three fall
    /// back to 0.
    /// </summary>
    public float[] m_DamageRatio = [], m_ImpactPower = [], m_ImpactAngle = [], m_StopMotionTime = [];
    public ImpactTypes[] m_ImpactType = [];
    public DeathImpact[] m_DeathParam = [];
    public bool[] m_DontLookAt = [];
    public AudioKey[] m_SoundShortFileName = [];

    /// <summary>
    /// Leaves IsImpactFromCenter false and AirborneHeight 0, the defaults of Blow; the area blocks
    /// fill these in through the overload in AreaDamageDataBlock.
    /// </summary>
    protected Blow BlowAt(int offset) => new(
        m_DamageRatio[offset], m_ImpactType[offset], m_ImpactPower[offset], m_ImpactAngle[offset], m_DeathParam[offset],
        m_StopMotionTime[offset], m_DontLookAt[offset], m_SoundShortFileName[offset]);
}

public abstract class AreaDamageDataBlock : DamageDataBlock
{
    public Vector3[] m_Offset = [];
    public bool[] m_AddOffset_UserCollider = [];
    public float[] m_AirborneHeight = [];

    /// <summary>
    /// The column comes as an argument because its name differs: IsImpactFromCenter for radius and
    /// arc, IsImpactFromPosition for the cube. The copy made by the with expression keeps the eight
    /// values of the common row.
    /// </summary>
    protected Blow BlowAt(int offset, bool[] fromCenter) =>
        BlowAt(offset) with { IsImpactFromCenter = fromCenter[offset], AirborneHeight = m_AirborneHeight[offset] };
}

[TriggerFunction(FunctionTypes.SendDamageToCurrentTarget)]
public sealed class SendDamageToCurrentTargetDataBlock : DamageDataBlock
{
    public override void Invoke(Player player, int offset) => player.SendDamageToCurrentTarget(BlowAt(offset));
}

[TriggerFunction(FunctionTypes.SendDamageToInRadius)]
public sealed class SendDamageToInRadiusDataBlock : AreaDamageDataBlock
{
    public float[] m_DamageRadius = [];
    public bool[] m_IsImpactFromCenter = [];

    public override void Invoke(Player player, int offset) => player.SendDamageToInRadius(
        m_Offset[offset], m_AddOffset_UserCollider[offset], m_DamageRadius[offset], BlowAt(offset, m_IsImpactFromCenter));
}

/// <summary>A sector of a ring.</summary>
/// <param name="Angle">The whole opening; from 360 on it is a full ring.</param>
/// <param name="RotateAngle">Turns its middle away from the user's facing.</param>
public readonly record struct SkillArc(float Angle, float RotateAngle, float InnerRadius, float OuterRadius)
{
    /// <summary>
    /// Equal radii count as empty too, so 2 to 2 is empty and 0 to 3 is not. An entry that names
    /// neither radius reads as 0 and 0, and so is empty.
    /// </summary>
    public bool IsEmpty => InnerRadius >= OuterRadius;
}

[TriggerFunction(FunctionTypes.SendDamageToInArc)]
public sealed class SendDamageToInArcDataBlock : AreaDamageDataBlock
{
    public float[] m_Angle = [], m_RotateAngle = [], m_InnerRadius = [], m_OuterRadius = [], m_Height = [];
    public bool[] m_IsImpactFromCenter = [];

    /// <summary>
    /// SkillArc takes four floats by position, so swapping two columns here would still compile and
    /// only change the shape.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.SendDamageToInArc(
        new(m_Angle[offset], m_RotateAngle[offset], m_InnerRadius[offset], m_OuterRadius[offset]),
        m_Offset[offset], m_AddOffset_UserCollider[offset], BlowAt(offset, m_IsImpactFromCenter));
}

[TriggerFunction(FunctionTypes.SendDamageToInCube)]
public sealed class SendDamageToInCubeDataBlock : AreaDamageDataBlock
{
    public Vector3[] m_Bounds = [], m_Rotation = [];
    public bool[] m_IsImpactFromPosition = [];

    public override void Invoke(Player player, int offset) => player.SendDamageToInCube(
        m_Offset[offset], m_Bounds[offset], m_Rotation[offset], m_AddOffset_UserCollider[offset], BlowAt(offset, m_IsImpactFromPosition));
}

public abstract class StateDataBlock : FunctionTriggerDataBlock
{
    /// <summary>For the server, which finds it by the indices in the report.</summary>
    public int[] m_SkillFuncStateIndex = [];
    public bool[] m_DontLookAt = [];
    public DecisionTargetTypes[] m_DecisionTargetTypes = [];
}

public abstract class AreaStateDataBlock : StateDataBlock
{
    public Vector3[] m_Offset = [];
    public bool[] m_AddOffset_UserCollider = [];
}

[TriggerFunction(FunctionTypes.SendStateToCurrentTarget)]
public sealed class SendStateToCurrentTargetDataBlock : StateDataBlock
{
    public override void Invoke(Player player, int offset) =>
        player.SendStateToCurrentTarget(m_DontLookAt[offset], m_DecisionTargetTypes[offset]);
}

[TriggerFunction(FunctionTypes.SendStateToInRadius)]
public sealed class SendStateToInRadiusDataBlock : AreaStateDataBlock
{
    /// <summary>
    /// Passed on as the radius in which the state applies; the attribute is spelled DamageRadius
    /// here too, though no Blow is built.
    /// </summary>
    public float[] m_DamageRadius = [];

    public override void Invoke(Player player, int offset) => player.SendStateToInRadius(
        m_Offset[offset], m_AddOffset_UserCollider[offset], m_DamageRadius[offset], m_DontLookAt[offset], m_DecisionTargetTypes[offset]);
}

[TriggerFunction(FunctionTypes.SendStateToInArc)]
public sealed class SendStateToInArcDataBlock : AreaStateDataBlock
{
    public float[] m_Angle = [], m_RotateAngle = [], m_InnerRadius = [], m_OuterRadius = [], m_Height = [];

    public override void Invoke(Player player, int offset) => player.SendStateToInArc(
        new(m_Angle[offset], m_RotateAngle[offset], m_InnerRadius[offset], m_OuterRadius[offset]),
        m_Offset[offset], m_AddOffset_UserCollider[offset], m_DontLookAt[offset], m_DecisionTargetTypes[offset]);
}

[TriggerFunction(FunctionTypes.SendStateToInCube)]
public sealed class SendStateToInCubeDataBlock : AreaStateDataBlock
{
    public Vector3[] m_Bounds = [], m_Rotation = [];

    /// <summary>
    /// As in SendDamageToInCube, offset, bounds and rotation are all Vector3, so only their order
    /// tells them apart.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.SendStateToInCube(
        m_Offset[offset], m_Bounds[offset], m_Rotation[offset], m_AddOffset_UserCollider[offset], m_DontLookAt[offset],
        m_DecisionTargetTypes[offset]);
}
