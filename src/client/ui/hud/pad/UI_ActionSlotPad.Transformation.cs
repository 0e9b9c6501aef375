/*
 * Shows the awakening transformation on the pad, from the gauge information shared through
 * UserDataStorage. FollowTransformation subscribes to its events: gauge updates go to
 * UpdateViewGauge, while the beginnings of transformation and burning each start a countdown
 * routine. The routines work out the remaining time from server end times instead of counting it
 * themselves, and clear the stored end time when they finish. A forced end stops both.
 */
using System.Collections;
using Engine;

// The awakening transformation: its gauge, its own slots, the time that it lasts and the burning after it.
public sealed partial class UI_ActionSlotPad
{
    /// <summary>
    /// These handles let a new start stop the routine before it, so that no two countdowns drive
    /// the same gauge.
    /// </summary>
    private Routine? m_AwakenTransformEnd;
    private Routine? m_AwakenTransformBurning;

    public UI_Gauge m_AwakenTransformGauge;
    public UI_CoolTime m_AwakenTransformGaugeCoolTime;

    /// <summary>Covers the button until the gauge is full.</summary>
    public Image m_AwakenTransformDisableImage;
    public SceneObject m_AwakenTransformEffect;
    public UI_Gauge m_AwakenTransformHoldingTimeGauge;
    public SceneObject m_CommonSlots;
    public SceneObject m_TransformSlots;

    private static AwakenTransformGaugeInformation Transformation => UserDataStorage.AwakenTransformGaugeInformation.Value;

    /// <summary>
    /// The return button goes with the common slots: hidden when they are, and restored with them.
    /// </summary>
    public void SetAwakenTransformSlotActive(bool active)
    {
        (m_TransformSlots.Active, m_CommonSlots.Active) = (active, !active);
        if (active)
            HideReturnButtonActive();
        else
            RestoreReturnButtonActive();
    }

    private static float SecondsUntil(DateTime serverTime) => MathF.Max(0, (float)(serverTime - ServerNow).TotalSeconds);

    private void FollowTransformation()
    {
        WhileShown.Add(AwakenTransformGaugeInformation.OnAwakenTransformGaugeUpdate, UpdateViewGauge);
        WhileShown.Add(AwakenTransformGaugeInformation.OnAwakenTransformBegin, UpdateAawakenTransformEndTime);
        WhileShown.Add(AwakenTransformGaugeInformation.OnAwakenTransformBurningTimeBegin, UpdateAawakenTransformBurningEndTime);
        WhileShown.Add(AwakenTransformGaugeInformation.OnAwakenTransformEndByForce, CoolTimeInitializeAtTheAwakenTransformEndByForce);

        // It goes on when another map has brought a new pad.
        UpdateAawakenTransformBurningEndTime();
    }

    private void UpdateViewGauge(float cur)
    {
        var max = Transformation.AwakentransformMaxGauge;
        (m_AwakenTransformGauge.CurValue, m_AwakenTransformGauge.MaxValue) = (cur, max);
        // While the maximum is 0, a gauge of 0 would pass cur >= max and light the effect; max > 0
        // prevents that.
        var isFull = max > 0 && cur >= max;
        m_AwakenTransformDisableImage.ShowIf(!isFull);
        m_AwakenTransformEffect.Active = isFull;
    }

    private void UpdateAawakenTransformEndTime()
    {
        StopRoutine(m_AwakenTransformEnd);
        // The countdown writes 0 when it ends, so a value below 1 means that there is nothing to
        // count.
        if (Transformation.AwakenTransformEndServerTime >= 1)
            m_AwakenTransformEnd = StartRoutine(CountDownTransformation());
    }

    private IEnumerator CountDownTransformation()
    {
        var gauge = m_AwakenTransformHoldingTimeGauge;
        // This is the full length where the table has it, so the gauge starts partly empty if some
        // of the time has already passed.
        gauge.MaxValue = GetTransformSeconds();
        HideReturnButtonActive();

        // Death and a change of maps end it early.
        while (UtilCode.IsAwakenTransformation() && SecondsUntil(Transformation.AwakenTransformEndTime) is > 0 and var remaining)
        {
            gauge.CurValue = remaining;
            if (remaining <= ClientConfigDataTable.instance.FindIntValue("TransformWarningTime", 0))
                ButtonOf(SlotIndex.SKILL1).SetShowLimitEffect(true);
            yield return null;
        }
        (gauge.CurValue, gauge.MaxValue) = (0, 1);
        Transformation.AwakenTransformEndServerTime = 0;
    }

    private float GetTransformSeconds()
    {
        var levelIndex = m_CharacterObject.Exists() && Skills.SkillLevelDataAwakenTransform is { IsNotNull: true } levelData ? levelData.Index : -1;
        // TransformTime is in milliseconds: 30000 gives 30. Without a table row the division
        // yields null, and the time still remaining serves as the length, so the gauge starts
        // full.
        return AwakenTransformationDataTable.instance.GetItemFromPool(levelIndex)?.TransformTime / 1000f ?? SecondsUntil(Transformation.AwakenTransformEndTime);
    }

    private void UpdateAawakenTransformBurningEndTime()
    {
        StopRoutine(m_AwakenTransformBurning);
        if (Transformation.AwakenTransformBurningEndServerTime >= 1)
            m_AwakenTransformBurning = StartRoutine(CountDownBurning());
        else
            m_AwakenTransformGaugeCoolTime.Off();
    }

    private IEnumerator CountDownBurning()
    {
        var overlay = m_AwakenTransformGaugeCoolTime;
        // Taken once from what remains, so a pad created during the burning sweeps over the rest
        // only. With a length of 20 seconds and 15 remaining, the overlay is told that 5 have
        // elapsed.
        overlay.TotalLength = SecondsUntil(Transformation.AwakenTransformBuringEndTime);
        overlay.On();
        while (SecondsUntil(Transformation.AwakenTransformBuringEndTime) is > 0 and var remaining)
        {
            overlay.UpdateElapsedTime(MathF.Max(0, overlay.TotalLength - remaining));
            yield return Wait.Seconds(TickSeconds);
        }
        EndBurning();
    }

    private void EndBurning()
    {
        m_AwakenTransformGaugeCoolTime.Off();
        Transformation.AwakenTransformBurningEndServerTime = 0;
    }

    private void CoolTimeInitializeAtTheAwakenTransformEndByForce()
    {
        StopRoutine(m_AwakenTransformBurning);
        // A stopped routine never reaches its own call of EndBurning, so the call is made here.
        EndBurning();
        StopRoutine(m_AwakenTransformEnd);
    }
}
