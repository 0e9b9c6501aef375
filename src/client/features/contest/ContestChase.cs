using System.Numerics;
using Engine;

/// <summary>The automatic way to what is fought for in a battle, or to the area that the player has chosen. The battle's gauge shows it.</summary>
public abstract class ContestChase : RepeatedWay
{
    /// <summary>By the player; null where the battle has led him.</summary>
    private Area? m_chosenArea;

    /// <summary>Where it leads.</summary>
    protected Area? m_ChaseTargetArea { get; set; }

    /// <summary>The areas of a battle that is about several. They stay with the side that has taken them until the other one comes.</summary>
    protected virtual IEnumerable<(Area Area, bool IsOurs)> Bases => [];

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
        var goesOn = IsOn;
        (IsOn, m_chosenArea) = (false, targetArea);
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

        // How he fights on the way that goes on is what he has chosen since it began.
        if (!goesOn)
            UserDataStorage.BattleInfo.SetToPrimaryPlayType();
        TrySetOut(force: true);
        return true;
    }

    /// <summary>Steering has only interrupted it.</summary>
    protected bool ResumeChase()
    {
        IsOn = true;
        return StartChase(m_chosenArea);
    }

    /// <summary>The nearest place on the ground that he is led to, not far from him. Null while he stands on any that is fought for, or is sent elsewhere.</summary>
    public Vector3? StepOntoGround
    {
        get
        {
            const float Near = 20;
            if (!IsOn || !IsFought || IsOnAnotherWay || !m_ChaseTargetArea.Exists() || !m_ChaseTargetArea.IsConquest || Player is var player && !player.Exists())
                return null;

            var here = player.Owner.Position;
            if (m_ChaseTargetArea.Includes(here) || Bases.Any(place => place.Area.Includes(here)))
                return null;
            return m_ChaseTargetArea.GetNearest(here) is var step && Vector3.Distance(step, here) < Near ? step : null;
        }
    }

    /// <summary>He deals with whoever has attacked him before he is led back.</summary>
    protected override bool CanSetOut(bool force) => base.CanSetOut(force)
        && (force || !(PlayerController.TryGetCurrent(out var controller) && controller.GetTopPriorityTargetPlayer().Exists()));

    /// <summary>As soon as his side has the base that he was led to, the next one follows.</summary>
    protected void GoOnToNextBase()
    {
        if (IsOn && !m_chosenArea.Exists() && !IsOnAnotherWay && Bases.Any(static place => !place.IsOurs) && Bases.Any(place => place.IsOurs && place.Area == m_ChaseTargetArea))
            StartChase(null);
    }

    protected void StopChase()
    {
        IsOn = false;
        HideChase();
        StopWay();
    }

    /// <summary>The next one leads to what the battle is about.</summary>
    protected void EndChase()
    {
        StopChase();
        m_chosenArea = null;
    }

    /// <summary>The battle's gauge marks where it leads.</summary>
    protected abstract void ShowChase(Area? target);

    protected abstract void HideChase();

    /// <summary>The nearest base comes first, those that his side has already last.</summary>
    protected virtual void FindAndSetDefaultChaseTarget()
    {
        if (Player is var player && player.Exists())
        {
            m_ChaseTargetArea = Bases.OrderBy(static place => place.IsOurs)
                .ThenBy(place => Vector3.DistanceSquared(place.Area.Owner.Position, player.Owner.Position)).FirstOrDefault().Area;
        }
    }

    protected static bool StartAreaChase(Area? area)
    {
        if (!area.Exists())
            return false;
        var place = area.Owner.Position;
        return PlayerController.TryGetCurrent(out var controller) && controller.APINav.CanNavigation(ref place) == CanNavigationResults.Ok && LeadTo(area.Owner.Position);
    }

    protected static bool StartCharacterObjectChase(CharacterObject? character) => character.Exists() && LeadTo(character.Owner);
}
