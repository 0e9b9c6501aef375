using Engine;

/// <summary>The automatic way to what is fought for in a battle, or to the area that the player has chosen. The battle's gauge shows it.</summary>
public abstract class ContestChase : RepeatedWay
{
    /// <summary>Where it leads.</summary>
    protected Area? m_ChaseTargetArea { get; set; }

    /// <summary>The fight is on.</summary>
    protected abstract bool IsFought { get; }

    protected void ToggleChase()
    {
        if (IsOn)
            StopChase();
        else
            StartChase(null);
    }

    /// <param name="targetArea">Null for what the battle leads to.</param>
    /// <returns>False when it is not possible now.</returns>
    protected bool StartChase(Area? targetArea)
    {
        IsOn = false;
        if (!IsFought || !TryEndReturn())
            return false;
        if (SceneManager.instance.IsLockStartBattlePlayTypeData())
            return true;

        if (targetArea.Exists())
            m_ChaseTargetArea = targetArea;
        else
            FindAndSetDefaultChaseTarget();
        IsOn = true;
        ShowChase(m_ChaseTargetArea);
        UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        TrySetOut(force: true);
        return true;
    }

    protected void StopChase()
    {
        IsOn = false;
        HideChase();
        StopWay();
    }

    /// <summary>The battle's gauge marks where it leads.</summary>
    protected abstract void ShowChase(Area? target);

    protected abstract void HideChase();

    protected virtual void FindAndSetDefaultChaseTarget() => m_ChaseTargetArea = null;

    protected static bool StartAreaChase(Area? area)
    {
        if (!area.Exists())
            return false;
        var place = area.Owner.Position;
        return PlayerController.TryGetCurrent(out var controller) && controller.APINav.CanNavigation(ref place) == CanNavigationResults.Ok && LeadTo(area.Owner.Position);
    }

    protected static bool StartCharacterObjectChase(CharacterObject? character) => character.Exists() && LeadTo(character.Owner);
}
