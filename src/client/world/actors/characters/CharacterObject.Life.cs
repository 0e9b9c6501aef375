/*
 * Extends what happens to a living object when it is hit, dies, spawns or leaves with what matters
 * between players. The overrides let the base do its work and then add alerts about characters on
 * the revenge list, the choice of a priority target and a chat line after a kill. Peace and the
 * revival wait are timers that are set from outside through ShowPeace and SetRevivalInfo, and read
 * through properties. Much of it depends on whether this character or its killer is the client's
 * own player.
 */
using System.Collections;
using Engine;

// What a character adds to hits, death, spawning and leaving, and what the revival popup needs to know.
public sealed partial class CharacterObject
{
    /// <summary>
    /// All in seconds: the first two say how long an alert stays, the last how long IsAtPeace holds
    /// after ShowPeace.
    /// </summary>
    private const float KillAlertTime = 3, AlertTime = 1, PeaceTime = 60;

    private RemainTime m_RevivalCooltime = RemainTime.Zero, m_Peace = RemainTime.Zero;

    /// <summary>0 when nobody killed it.</summary>
    public uint KillerActorID { get; private set; }
    /// <summary>
    /// OnDead does not touch this or the next one; both keep what the last SetRevivalInfo brought.
    /// </summary>
    public bool DiedInConflictArea { get; private set; }
    public bool DiedInFieldBossParty { get; private set; }

    /// <summary>Seconds until it may revive.</summary>
    public float RevivalCooltime => Math.Max(0, m_RevivalCooltime);

    /// <summary>The player's blows did not hurt him lately, as he is not in war mode.</summary>
    public bool IsAtPeace => m_Peace > 0;

    private bool IsOnRevengeList => UserDataStorage.RevengeInfo.Value.IsInMemory(CharacterData.CharacterNumber);

    /// <summary>A player who has just come back is told of everybody anew.</summary>
    private bool IsAnnounced => IsOnRevengeList && !(CharacterManager.instance.Player is var player && player.Exists() && player.PlayerReconnectFlagInField);

    /// <summary>
    /// A blow from another character ends a return that is under way, for anyone who is hit. The
    /// screen warning is for the player only, but comes whatever the attacker is, as the cast gives
    /// null for one that is not a character.
    /// </summary>
    public override void OnHit(LivingObject? attackerObject, float damage, int fromServer)
    {
        base.OnHit(attackerObject, damage, fromServer);
        var attacker = attackerObject as CharacterObject;
        if (attacker.Exists())
            Controllers.ReturnController?.EndReturn(true);
        if (CharacterType != CharacterTypes.Player)
            return;

        HeathWarning(damage, LivingData.MaxHealth.Value);
        // The last character to strike the player becomes his priority target, until ShowPeace or
        // another hit changes that.
        if (attacker.Exists() && Controllers.BController is PlayerController player)
            player.SetTopPriorityTargetPlayer(attacker);
    }

    public override void OnDead(LivingObject? killerObject)
    {
        UnloadEquipEffects();
        base.OnDead(killerObject);
        KillerActorID = killerObject.Exists() ? killerObject.ActorID : 0;
        // A killer that is no character still leaves its ActorID above, but causes neither an
        // alert nor a chat line.
        if (killerObject is CharacterObject killer && killer.Exists())
        {
            ShowDeadAlert(killer);
            SendPkChatMessage(killer);
        }

        if (UIManager.instance.TargetingGuide is var guide && guide.Exists())
            guide.OnDead(this);
        if (IsPlayer())
            ConflictManager.instance.OnPlayerDead();
    }

    public override void OnSpawn()
    {
        base.OnSpawn();
        if (!IsAnnounced)
            return;

        // A scene without a realm counts as NONE, open to all, and gives the first text, as does a
        // character in its own realm's scene. In a scene of realm B, somebody of realm A gives the
        // second text if the player is not of A; if both are of A, nothing is shown.
        var sceneRealm = SceneManager.instance.CurrentScene?.CanEnterRealm ?? E_REALM.NONE;
        if (sceneRealm == E_REALM.NONE || sceneRealm == Realm)
            Alert(TextEnum.ReturnController_100007, AlertTime);
        else if (CharacterManager.instance.Player is var player && player.Exists() && player.Realm != Realm)
            Alert(TextEnum.ReturnController_100006, AlertTime);
    }

    public override void OnLeave()
    {
        base.OnLeave();
        if (IsAnnounced)
            Alert(TextEnum.ReturnController_100008, AlertTime);
    }

    /// <summary>
    /// Each call starts the full 60 seconds again; they do not add up.
    /// </summary>
    public void ShowPeace()
    {
        m_Peace = PeaceTime;

        // He may have struck first, in a conflict that is over.
        if (PlayerController.TryGetCurrent(out var player) && player.GetTopPriorityTargetPlayer() == this)
            player.ResetTopPriorityTargetPlayer();
    }

    public void SetRevivalInfo(bool isDeadInConflictArea, float revivalCooltime, bool isFieldBossParty)
    {
        (DiedInConflictArea, m_RevivalCooltime, DiedInFieldBossParty) = (isDeadInConflictArea, revivalCooltime, isFieldBossParty);
        // The popup may be open before these values arrive, so its buttons have to be brought up
        // to date.
        if (UIManager.instance.Get<UI_GameResult_Popup>() is var popup && popup.Exists())
            popup.UpdateReviveButtons();
    }

    /// <summary>One heavy blow reddens the edges of the screen.</summary>
    public static void HeathWarning(float damage, float maxHP)
    {
        // The setting is a percentage of full health, and the blow must exceed it. At 50 with 2000
        // health the limit is 1000: a blow of 1000 does nothing, one of 1001 warns. The division
        // by 100f keeps the fraction, which whole numbers would lose.
        if (damage > maxHP * (ClientConfigDataTable.instance.FindIntValue("CrisisConditionDamageOver", 100) / 100f))
            UIManager.instance.ScreenWarning.Lock(ScreenWarningTypes.CriticalDamage);
    }

    /// <summary>
    /// The text is settled when the routine starts, so choosing another line during the delay does
    /// not change the message.
    /// </summary>
    private static IEnumerator SendPkChantMessage(float delay, ChatRequestType type, string message)
    {
        yield return Wait.Seconds(delay);
        ChatManager.instance.Send_CS_ChatRequest(type, message, false);
    }

    /// <summary>
    /// Runs on the victim, so the alert carries the victim's name and needs the victim on the
    /// revenge list.
    /// </summary>
    private void ShowDeadAlert(CharacterObject killer)
    {
        if (killer.IsPlayer() && IsOnRevengeList)
            Alert(TextEnum.ReturnController_100005, KillAlertTime);
    }

    /// <summary>The player may say the line that he has chosen for a kill, or for his death; not to a friend.</summary>
    private void SendPkChatMessage(CharacterObject killer)
    {
        var hasKilled = killer.IsPlayer();
        // Leaves when the player is neither killer nor victim, before any friend is looked up.
        // Otherwise the friend test concerns the other side: the victim if the player killed, the
        // killer if he died.
        if (!hasKilled && !IsPlayer() || FriendManager.instance.GetFriendInfoByCharacterNumber((hasKilled ? this : killer).CharacterData.CharacterNumber) is not null)
            return;

        // The speaker is the player in both cases, so the line is taken for his character and not
        // for his opponent's.
        var (account, speaker) = (UserDataStorage.AccountLocalInfo, (hasKilled ? killer : this).CharacterData.CharacterTableIndex);
        var (type, line, delayKey) = hasKilled
            ? (PkMessageData.MessageType.Kill, account.KillMessageIndex, "KillChatMessageSendDelay")
            : (PkMessageData.MessageType.Dead, account.DeadMessageIndex, "DeadChatMessageSendDelay");
        var message = PkMessageDataTable.instance.GetMessage(speaker, type, line);
        // NextSingle gives 0 up to but not including 1, so a ratio of 1 lets every message through
        // and a ratio of 0 none.
        if (!string.IsNullOrEmpty(message) && Owner.IsLive && Chance.Source.NextSingle() < ChatManager.instance.m_pkMessageSendingRatio)
            StartRoutine(SendPkChantMessage(ClientConfigDataTable.instance.FindFloatValue(delayKey, 0), ChatRequestType.FIELD, message));
    }

    private void Alert(TextEnum text, float seconds) => UIManager.instance.uiAlertWindow.ShowAlert(TextDataTable.instance.GetTextFormat(text, Name), seconds);
}
