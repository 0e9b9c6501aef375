/*
 * Holds the gauge as last reported or predicted, its maximum, and the end times of the phases. The
 * two Calculate methods estimate gains from attacks and damage; they ask CanGain first and then
 * call Predict. Each write of the gauge passes the setter of AwakentransformCurGauge, which
 * compares the current scene with that of the previous write and tells the listeners. A prediction
 * stops short of the maximum, so it takes a reported value to complete the gauge.
 */
using Engine;

/// <summary>The player's transformation gauge and the times at which its phases end. It predicts gains, but only the server fills it.</summary>
public sealed class AwakenTransformGaugeInformation
{
    /// <summary>Where the gauge was gathered.</summary>
    private SceneData? m_SceneData;
    private int m_AwakenTransformEndServerTime, m_AwakenTransformBurningEndServerTime;
    private float m_AwakenTransformCurGague;

    public static XAction<float> OnAwakenTransformGaugeUpdate { get; } = new();

    /// <summary>The end time was written, also with 0.</summary>
    public static XAction OnAwakenTransformBegin { get; } = new();

    /// <inheritdoc cref="OnAwakenTransformBegin"/>
    public static XAction OnAwakenTransformBurningTimeBegin { get; } = new();

    public static XAction OnAwakenTransformEndByForce { get; } = new();

    public float AwakentransformMaxGauge { get; set; }
    public float AwakenTransformCurServerGague { get; set; }
    public bool CanAwakenTransformMap { get; set; }

    /// <summary>
    /// Both the server's value and the local one must be full. With a maximum and gauges of 0 the
    /// division gives NaN, and the comparison is false.
    /// </summary>
    public bool IsGaugeMax => AwakenTransformCurServerGague / AwakentransformMaxGauge >= 1 && m_AwakenTransformCurGague / AwakentransformMaxGauge >= 1;

    public DateTime AwakenTransformEndTime { get; private set; }
    public DateTime AwakenTransformBuringEndTime { get; private set; }

    public int AwakenTransformEndServerTime
    {
        get => m_AwakenTransformEndServerTime;
        // Both forms of the time are stored before the listeners are called, so they can read
        // either.
        set
        {
            (m_AwakenTransformEndServerTime, AwakenTransformEndTime) = (value, UtilCode.EpochToDateTime(value));
            OnAwakenTransformBegin.DoEach();
        }
    }

    public int AwakenTransformBurningEndServerTime
    {
        get => m_AwakenTransformBurningEndServerTime;
        set
        {
            (m_AwakenTransformBurningEndServerTime, AwakenTransformBuringEndTime) = (value, UtilCode.EpochToDateTime(value));
            OnAwakenTransformBurningTimeBegin.DoEach();
        }
    }

    /// <summary>The first write in a map of another transformation group empties it.</summary>
    public float AwakentransformCurGauge
    {
        get => m_AwakenTransformCurGague;
        set
        {
            var scene = SceneManager.instance.CurrentScene;
            // With 40 gathered in group 1, a write of 45 in group 2 stores 0; a further write
            // there is taken as it is, since the new scene is now remembered.
            var isOtherGroup = m_SceneData is not null && m_SceneData.TransformGroupId != scene?.TransformGroupId;
            (m_AwakenTransformCurGague, m_SceneData) = (isOtherGroup ? 0 : value, scene);
            OnAwakenTransformGaugeUpdate.DoEach(m_AwakenTransformCurGague);
        }
    }

    private static CharacterObject Player => CharacterManager.instance.Player!;

    private static float GaugeRate => Player.CharacterData.StatusCurrent.GetValue(StatusData.StatusTypes.AwakenTransformationGaugeRate);

    /// <summary>
    /// The last condition also lets the callers use m_SceneData without a check: it is null until
    /// the gauge has been written in a scene.
    /// </summary>
    private bool CanGain => Player.Exists() && Player.CanAwakenTransform() && Player.AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.NONE
        && !IsGaugeMax && CanAwakenTransformMap && m_SceneData is not null;

    /// <summary>What a loss of health is worth, before the map's factor. The server counts the same way.</summary>
    public static float DamageGain(float decreaseHp, float maxHealth, float factor, float limit) =>
        factor == 0 ? 0 : Math.Min(decreaseHp / maxHealth * 100 / factor, limit);

    public void CalculateAttackAwakenTransformGauge(int skillIndex, AIStateTypes aiState)
    {
        if (!CanGain)
            return;

        var skills = Player.Controllers.ActiveSkillController;
        var level = aiState switch
        {
            AIStateTypes.AwakenTransform => skills.SkillLevelDataAwakenTransform,
            AIStateTypes.Evade => skills.SkillLevelDataEvade,
            _ => skills.GetSkillLevelDataBySkillIndex(skillIndex),
        };
        if (level.IsNotNull)
            Predict(level.TransformationGaugeAdd * m_SceneData!.TransformAttackGauge);
    }

    public void CalculateDamagedAwakenTransformGauge(float decreaseHp)
    {
        if (!CanGain)
            return;

        var config = CommonConfigDataTable.instance;
        // With factor 4 and limit 10, losing 200 of 1000 health is worth 20 / 4 = 5, and losing
        // 600 is worth 10, not 15. A factor of 0, the fallback here, gives nothing.
        Predict(m_SceneData!.TransformDamagedGauge * DamageGain(
            decreaseHp, Player.LivingData.MaxHealth.Value,
            config.FindFloatValue(CommonConfigData.Keys.TransformGaugeAttackedFactor, 0), config.FindFloatValue(CommonConfigData.Keys.TransformGaugeAttackedMax, 0)));
    }

    public void CoolTimeInitialize() => OnAwakenTransformEndByForce.DoEach();

    private void Predict(float gain)
    {
        var next = m_AwakenTransformCurGague + gain * (1 + GaugeRate);
        // A gain of 10 at a rate of 0.2 adds 12. From 95 of 100 that would reach 107, so 95 is
        // kept; the write still happens, and with it the scene check and the notification.
        AwakentransformCurGauge = next < AwakentransformMaxGauge ? next : m_AwakenTransformCurGague;
    }
}
