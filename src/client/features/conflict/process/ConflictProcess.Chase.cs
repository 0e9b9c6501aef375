using Engine;
using static E_CONFLICT_EVENT_STATE;

// The automatic chase, under the names that a conflict has for it.
public abstract partial class ConflictProcess
{
    public bool UseAutoConflictChase => IsOn;

    protected override bool IsFought => ConflictStateType == IN_PROGRESS;

    public void ToggleAutoConflictChase() => ToggleChase();

    /// <param name="targetArea">Null for what the type of conflict leads to.</param>
    /// <returns>False when the chase is not possible now.</returns>
    public bool StartAutoConflictChase(Area? targetArea) => StartChase(targetArea);

    public bool ResumeAutoConflictChase() => ResumeChase();

    public void StopAutoConflictChase() => StopChase();

    public void TryStartConflictChase(bool forceChase = false) => TrySetOut(forceChase);

    public void TryStartConflictChaseAfter(float seconds) => TrySetOutAfter(seconds);

    public void StopConflictChase() => PauseWay();

    protected override void ShowChase(Area? target)
    {
        if (GaugeUI.Exists())
            GaugeUI.StartAutoConflictChaseIndicator(target);
    }

    protected override void HideChase()
    {
        if (GaugeUI.Exists())
            GaugeUI.StopAutoConflictChaseIndicator();
    }
}
