/*
 * Shows state texts and combos above actors, and keeps the set of boss messages in step with the
 * plates. OnStateAdded and OnShowCombo react to events, while BossStateMassage is called from the
 * update routine. It must run after the tracked actors were refreshed, because it reads both
 * m_gaugeDictionary and m_UsingLivingObjects. PlaceMessages then moves the messages to their
 * actors on each late frame.
 */
using Engine;

// The messages above the player and above bosses. They are children of the screen and end with it.
public sealed partial class UI_Gauge_PlayMonster
{
    private readonly List<BossStatusMessageClass> m_BossStatusMessages = [];
    /// <summary>
    /// Null until WhenStarted has made it, so its users test it with Exists first.
    /// </summary>
    private UI_PlayerStatus_Message? m_playerStateMessage;

    public UI_PlayerStatus_Message m_PlayerStateMessageProto;

    public void OnStateAdded(StateData? stateData, LivingObject? targetObject)
    {
        // A missing actor has to leave here, since the dictionary lookup below throws on a null
        // key.
        if (string.IsNullOrEmpty(stateData?.Desc) || !targetObject.Exists())
            return;

        // The player comes first because the search for near characters does not leave him out, so
        // he can have a plate as well.
        if (targetObject == PlayerSide.Player && m_playerStateMessage.Exists())
            m_playerStateMessage.ShowStateDesc(stateData.Desc);
        else if (m_gaugeDictionary.TryGetValue(targetObject, out var plate))
            plate.ShowStateDesc(stateData.Desc);
        else
            FindBossMessage(targetObject)?.PlayerStatusMessage.ShowStateDesc(stateData.Desc);
    }

    public void OnShowCombo()
    {
        if (m_playerStateMessage.Exists())
            m_playerStateMessage.ShowCombo();
    }

    /// <summary>Keeps one message for each boss that has a plate.</summary>
    public void BossStateMassage()
    {
        // Runs backwards, so that RemoveAt shifts only entries that have already been checked.
        for (var i = m_BossStatusMessages.Count - 1; i >= 0; i--)
        {
            if (m_gaugeDictionary.ContainsKey(m_BossStatusMessages[i].Boss))
                continue;

            m_BossStatusMessages[i].PlayerStatusMessage.DestroyOwnObject();
            m_BossStatusMessages.RemoveAt(i);
        }

        foreach (var actor in m_UsingLivingObjects)
        {
            // The search keeps a boss from getting a second message when this runs again 0.3
            // seconds later.
            if (actor is MonsterObject { MobType: E_MOB_TYPE.BOSS, Realm: not (E_REALM.TARSK or E_REALM.HOLLIN) } boss && FindBossMessage(boss) is null)
                m_BossStatusMessages.Add(new(boss, CreateMessage()));
        }
    }

    private BossStatusMessageClass? FindBossMessage(LivingObject boss)
    {
        foreach (var message in m_BossStatusMessages)
        {
            if (message.Boss == boss)
                return message;
        }
        return null;
    }

    private UI_PlayerStatus_Message CreateMessage() => m_PlayerStateMessageProto.Owner.Copy(Owner).Get<UI_PlayerStatus_Message>()!;

    private void PlaceMessages(CharacterObject player)
    {
        Place(m_playerStateMessage, player);
        foreach (var message in m_BossStatusMessages)
            Place(message.PlayerStatusMessage, message.Boss);
    }

    private void Place(UI_PlayerStatus_Message? message, LivingObject actor)
    {
        // An actor can vanish between two refreshes of the tracked list, so his message simply
        // stays where it was until BossStateMassage removes it.
        if (message.Exists() && actor.Exists() && CameraController.instance.CameraComponent is var camera && camera.Exists())
            UtilCode.UI.CalcViewPort(camera, UtilCode.UI.GetBaseObjectGaugeBarWorldPosition(actor, adjustHeight), canvasTransform, message.rectTransform);
    }

    private sealed record BossStatusMessageClass(MonsterObject Boss, UI_PlayerStatus_Message PlayerStatusMessage);
}
