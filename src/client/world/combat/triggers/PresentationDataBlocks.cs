/*
 * Stores the rows for sound, camera, movement, scale and similar functions, and turns a row number
 * into one call on the function player. The attribute on a class names the function type under
 * which SkillTriggerSource finds it, and that type is also the element name in the XML. The blocks
 * keep no state besides their columns, whose arrays must stay equally long, since Invoke reads
 * them at the same offset without a check.
 */
using System.Numerics;
using Engine;
using Player = AnimationEventController_FunctionPlayer;

// The parameters of the functions that make a skill feel right: sound, camera, movement. The function player tells what each does.

[TriggerFunction(FunctionTypes.PlaySound)]
public sealed class PlaySoundDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// An entry without ShortFileName stores an empty string here, not null.
    /// </summary>
    public string[] m_ShortFileName = [];

    public override void Invoke(Player player, int offset) => player.PlaySound(m_ShortFileName[offset]);
}

[TriggerFunction(FunctionTypes.PlaySoundByKey)]
public sealed class PlaySoundByKeyDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// Read from one attribute, Key, and stored with its hash set to 0; the reader does not split
    /// an AudioKey into fields as it does the camera structs.
    /// </summary>
    public AudioKey[] m_Key = [];
    public float[] m_Delay = [];
    public bool[] m_StopAndPlay = [];

    public override void Invoke(Player player, int offset) => player.PlaySoundByKey(m_Key[offset], m_Delay[offset], m_StopAndPlay[offset]);
}

[TriggerFunction(FunctionTypes.CamPropertyModify)]
public sealed class CamPropertyModifyDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// A column called Param puts its fields straight on the element, as Pitch or Fov without a
    /// prefix. A field left out becomes 0, which is a real value and not the mark below -999 that
    /// keeps the camera's own.
    /// </summary>
    public CamPropertyParam[] m_Param = [];

    public override void Invoke(Player player, int offset) => player.CamPropertyModify(m_Param[offset]);
}

[TriggerFunction(FunctionTypes.CamShake)]
public sealed class CamShakeDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// A whole number, unlike the float Power of CamShakeParam, so the two shakes do not read the
    /// same texts.
    /// </summary>
    public int[] m_Power = [];

    public override void Invoke(Player player, int offset) => player.CamShake(m_Power[offset]);
}

[TriggerFunction(FunctionTypes.CamShakeTweened)]
public sealed class CamShakeTweenedDataBlock : FunctionTriggerDataBlock
{
    public CamShakeParam[] m_Param = [];

    public override void Invoke(Player player, int offset) => player.CamShakeTweened(m_Param[offset]);
}

[TriggerFunction(FunctionTypes.CamShakeXYZTweened)]
public sealed class CamShakeXYZTweenedDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// Amount is a single attribute, since Vector3 lies in a namespace and is parsed whole; Time
    /// and EaseType are attributes beside it.
    /// </summary>
    public CamShakeXYZParam[] m_Param = [];

    public override void Invoke(Player player, int offset) => player.CamShakeXYZTweened(m_Param[offset]);
}

[TriggerFunction(FunctionTypes.CamAnimationStart)]
public sealed class CamAnimationStartDataBlock : FunctionTriggerDataBlock
{
    public string[] m_ParameterName = [];

    public override void Invoke(Player player, int offset) => player.CamAnimationStart(m_ParameterName[offset]);
}

[TriggerFunction(FunctionTypes.CamPlaySkillAnimation)]
public sealed class CamPlaySkillAnimationDataBlock : FunctionTriggerDataBlock
{
    public int[] m_SkillNumberAtParameter = [];

    public override void Invoke(Player player, int offset) => player.CamPlaySkillAnimation(m_SkillNumberAtParameter[offset]);
}

[TriggerFunction(FunctionTypes.CamLookAtFront)]
public sealed class CamLookAtFrontDataBlock : FunctionTriggerDataBlock
{
    public float[] m_Velocity = [];

    public override void Invoke(Player player, int offset) => player.CamLookAtFront(m_Velocity[offset]);
}

[TriggerFunction(FunctionTypes.ForceStop)]
public sealed class ForceStopDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// There are no parameters to look up, so the offset goes unused.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.ForceStop();
}

[TriggerFunction(FunctionTypes.Move)]
public sealed class MoveDataBlock : FunctionTriggerDataBlock
{
    public float[] m_Distance = [], m_Time = [];
    /// <summary>
    /// Left out, it reads as None, which has no bit set; All has every bit set.
    /// </summary>
    public CollisionTypes[] m_IgnoreCollisionType = [];

    public override void Invoke(Player player, int offset) => player.Move(
        m_Distance[offset], m_Time[offset], m_IgnoreCollisionType[offset]);
}

[TriggerFunction(FunctionTypes.MoveWithDirection)]
public sealed class MoveWithDirectionDataBlock : FunctionTriggerDataBlock
{
    public float[] m_Distance = [], m_Time = [];
    /// <summary>
    /// The one column that Move lacks. Left out, it is the zero vector, so an entry should name it.
    /// </summary>
    public Vector3[] m_Direction = [];
    public CollisionTypes[] m_IgnoreCollisionType = [];

    public override void Invoke(Player player, int offset) => player.MoveWithDirection(
        m_Distance[offset], m_Time[offset], m_Direction[offset], m_IgnoreCollisionType[offset]);
}

[TriggerFunction(FunctionTypes.ChangeAnimationSpeed)]
public sealed class ChangeAnimationSpeedDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// The time is measured while the changed speed applies: 2 seconds at speed 0.5 play 1 second
    /// of motion, so GetAddTime gives 1. Speed 1 adds 0, and speed 1.5 over 2 seconds gives -1, a
    /// shorter motion. An entry without Speed reads as 0 and adds its whole time.
    /// </summary>
    public float[] m_Time = [], m_Speed = [];

    /// <summary>The seconds by which this row lengthens the motion.</summary>
    public float GetAddTime(int offset) => (1 - m_Speed[offset]) * m_Time[offset];

    public override void Invoke(Player player, int offset) => player.ChangeAnimationSpeed(m_Time[offset], m_Speed[offset]);
}

[TriggerFunction(FunctionTypes.EnableActionCancelable)]
public sealed class EnableActionCancelableDataBlock : FunctionTriggerDataBlock
{
    public override void Invoke(Player player, int offset) => player.EnableActionCancelable();
}

[TriggerFunction(FunctionTypes.BackgroundFade)]
public sealed class BackgroundFadeDataBlock : FunctionTriggerDataBlock
{
    public float[] m_DelayTime = [];

    public override void Invoke(Player player, int offset) => player.BackgroundFade(m_DelayTime[offset]);
}

[TriggerFunction(FunctionTypes.CameraZoom)]
public sealed class CameraZoomDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// With Distance 3 and ZoomingTime 0.5 given, the delay and returning times of the row are 0.
    /// </summary>
    public ZoomParam[] m_Param = [];

    public override void Invoke(Player player, int offset) => player.CameraZoom(m_Param[offset]);
}

[TriggerFunction(FunctionTypes.CameraViewMode)]
public sealed class CameraViewModeDataBlock : FunctionTriggerDataBlock
{
    public CameraController.ViewModes[] m_Mode = [];
    public float[] m_Length = [];

    public override void Invoke(Player player, int offset) => player.CameraViewMode(m_Mode[offset], m_Length[offset]);
}

[TriggerFunction(FunctionTypes.ChangeLookAtSpeed)]
public sealed class ChangeLookAtSpeedDataBlock : FunctionTriggerDataBlock
{
    public float[] m_Speed = [], m_Time = [];

    /// <summary>
    /// Speed comes before time here, the reverse of ChangeAnimationSpeed. Both are floats, so a
    /// mix-up would compile.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.ChangeLookAtSpeed(m_Speed[offset], m_Time[offset]);
}

[TriggerFunction(FunctionTypes.SetMeshTrailRecord)]
public sealed class SetMeshTrailRecordDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// False where an entry leaves it out, so a row that starts recording has to say so.
    /// </summary>
    public bool[] m_Enable = [];
    public float[] m_Delay = [];
    public int[] m_Frame = [];

    public override void Invoke(Player player, int offset) => player.SetMeshTrailRecord(
        m_Enable[offset], m_Delay[offset], m_Frame[offset]);
}

[TriggerFunction(FunctionTypes.ChangeScale)]
public sealed class ChangeScaleDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// Scale falls back to 1 and the three times to 0.
    /// </summary>
    public float[] m_Scale = [], m_ChangingTime = [], m_DelayTime = [], m_ReturningTime = [];
    /// <summary>
    /// The field names are also the attribute names, so ChaningEase has to be written just so in
    /// the XML. Renaming the field makes the reader refuse files that use the old name.
    /// </summary>
    public Ease[] m_ChaningEase = [], m_ReturningEase = [];

    public override void Invoke(Player player, int offset) => player.ChangeScale(
        m_Scale[offset], m_ChangingTime[offset], m_DelayTime[offset], m_ReturningTime[offset],
        m_ChaningEase[offset], m_ReturningEase[offset]);
}

[TriggerFunction(FunctionTypes.PlayTutorial)]
public sealed class PlayTutorialDataBlock : FunctionTriggerDataBlock
{
    public int[] m_TutorialIndex = [];

    public override void Invoke(Player player, int offset) => player.PlayTutorial(m_TutorialIndex[offset]);
}

[TriggerFunction(FunctionTypes.CastingBar)]
public sealed class CastingBarDataBlock : FunctionTriggerDataBlock
{
    public float[] m_CastingTime = [];

    public override void Invoke(Player player, int offset) => player.CastingBar(m_CastingTime[offset]);
}

[TriggerFunction(FunctionTypes.StartFuryEffect)]
public sealed class StartFuryEffectDataBlock : FunctionTriggerDataBlock
{
    public override void Invoke(Player player, int offset) => player.StartFuryEffect();
}

[TriggerFunction(FunctionTypes.AwakenTransformStart)]
public sealed class AwakenTransformStartDataBlock : FunctionTriggerDataBlock
{
    /// <summary>
    /// Start and completion are separate functions, so a trigger entry for one does not bring about
    /// the other.
    /// </summary>
    public override void Invoke(Player player, int offset) => player.AwakenTransformStart();
}

[TriggerFunction(FunctionTypes.AwakenTransformComplete)]
public sealed class AwakenTransformCompleteDataBlock : FunctionTriggerDataBlock
{
    public override void Invoke(Player player, int offset) => player.AwakenTransformComplete();
}
