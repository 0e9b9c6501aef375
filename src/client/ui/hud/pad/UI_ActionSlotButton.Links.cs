/*
 * Lights one of two links, one for the player's own side and one for enemies, and puts it out by
 * time or by use. OnStateAdded decides whether a new state lights a link, CheckLinkTime ends it
 * from UpdateCoolTime, and PressLitLink uses it up. Both lights share m_LinkStartTime, which works
 * because CanLightLink refuses a second link while either is lit.
 */
using System.Numerics;
using Engine;

// A specialisation's button lights up when a state that it links with lands on someone in front of the player.
// Pressing it then counts as a combo.
public sealed partial class UI_ActionSlotButton
{
    /// <summary>In game time; -1 while no link is lit.</summary>
    private float m_LinkStartTime = -1;

    [Optional] public SceneObject? m_LinkOn;
    [Optional] public SceneObject? m_LinkPress;
    [Optional] public SceneObject? m_LinkEnemyOn;
    [Optional] public SceneObject? m_LinkEnemyPress;
    public float m_LinkDuration = 5;

    /// <summary>
    /// All four objects must exist before their Active is read. A cooling button stays dark, as a
    /// press on it would be refused.
    /// </summary>
    private bool CanLightLink =>
        m_LinkOn.Exists() && m_LinkPress.Exists() && m_LinkEnemyOn.Exists() && m_LinkEnemyPress.Exists()
        && !m_LinkOn.Active && !m_LinkEnemyOn.Active && !m_uiCoolTime.IsCooling;

    public void SetActiveLinkOn(bool isOn) => SwitchLink(m_LinkOn, isOn);

    public void SetActiveLinkEnemyOn(bool isOn) => SwitchLink(m_LinkEnemyOn, isOn);

    public void SetLinkStartTime(bool isOn) => m_LinkStartTime = isOn ? Clock.Time : -1;

    public void CheckLinkTime()
    {
        // A link lit at 10 with a duration of 5 goes out at the first check from 15 on.
        if (m_LinkStartTime >= 0 && Clock.Time - m_LinkStartTime >= m_LinkDuration)
            SwitchLinksOff();
    }

    public void OnStateAdded(StateData? stateData, LivingObject? targetObject)
    {
        if (stateData is null || !targetObject.Exists() || !Player.Exists() || targetObject == Player || !IsSpecialization || !CanLightLink)
            return;
        if (FindSkill(out var levelData) is null || FindSpecialization(levelData) is not { } link || !link.LinkCategories.Contains(stateData.WorkClass))
            return;
        if (!IsInLinkRange(Player.Owner, targetObject.Owner.Position, link))
            return;

        // A party link needs a character of the player's squad, the other two compare realms.
        // Other targets light nothing.
        switch (link.LinkTarget)
        {
            case E_TARGETOR.TARGET_PARTY when targetObject is CharacterObject && PartyManager.instance.IsPlayerSquadMember(targetObject):
            case E_TARGETOR.TARGET_ALLY when targetObject.Realm == Player.Realm:
                SetActiveLinkOn(true);
                break;
            case E_TARGETOR.TARGET_ENEMY when targetObject.Realm != Player.Realm:
                SetActiveLinkEnemyOn(true);
                break;
        }
    }

    /// <summary>
    /// The angle is taken on the ground plane, since both directions lose their height. A target
    /// exactly at the radius counts, one exactly at the angle does not.
    /// </summary>
    private static bool IsInLinkRange(SceneObject player, Vector3 target, SpecializeData link) =>
        PhysicsUtility.GetDistance(player.Position, target) <= link.LinkDistanceRadius
        && (player.Forward with { Y = 0 }).AngleTo((target - player.Position) with { Y = 0 }) < link.LinkDistanceAngle;

    private void SwitchLink(SceneObject? light, bool isOn)
    {
        if (!light.Exists())
            return;

        light.Active = isOn;
        SetLinkStartTime(isOn);
    }

    private void SwitchLinksOff()
    {
        SetActiveLinkOn(false);
        SetActiveLinkEnemyOn(false);
    }

    private void PressLitLink()
    {
        var (light, pressEffect) = m_LinkOn.Exists() && m_LinkOn.Active ? (m_LinkOn, m_LinkPress) : (m_LinkEnemyOn, m_LinkEnemyPress);
        if (!light.Exists() || !light.Active || !m_Owner.Exists())
            return;

        // The start time has to be passed on before SwitchLink sets it back to -1.
        m_Owner.ShowLinkCombo(m_LinkStartTime);
        SwitchLink(light, false);
        if (!pressEffect.Exists())
            return;

        pressEffect.Reactivate();
        CharacterManager.instance.ShowCombo();
    }
}
