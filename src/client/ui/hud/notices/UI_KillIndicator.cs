/*
 * Queues kills and shows them on a single banner, one at a time. Show files a kill and creates the
 * banner if there is none; opening starts a timer, and closing either brings up the next kill or
 * deletes the banner. Queue and display flag are static, because kills arrive before a banner
 * exists and while one is busy. The start of a scene load and the end of the banner both empty the
 * queue.
 */
using System.Collections;
using Engine;

/// <summary>Announces kills between players, one after the other.</summary>
[PlainTemplate(false)]
public sealed class UI_KillIndicator : UIPopupTweenSeq
{
    /// <summary>Each notice that waits shortens the shown one by this much.</summary>
    private const float HurrySeconds = 0.2f;

    private static readonly Queue<KillingInfo> s_KillingInfoQueue = [];
    /// <summary>
    /// True as long as a banner lives, from OnAwake to WhenDestroyed, and not only while a notice
    /// is in view. Meanwhile Show just queues, and OnClose fetches the rest.
    /// </summary>
    private static bool s_IsDisplaying;

    public Label m_KillerNameText;
    public Image m_KillerRealmImage;
    public Label m_KillerServerNameText;
    public Label m_VictimNameText;
    public Image m_VictimRealmImage;
    public Label m_VictimServerNameText;
    public SceneObject m_KillStreakObject;
    public Label m_KillStreakText;

    private static ClientConfigDataTable Config => ClientConfigDataTable.instance;

    public static void Show(CharacterObject? killerObject, CharacterObject? victimObject, int killStreak)
    {
        if (!killerObject.Exists() || !victimObject.Exists() || !IsAnnounced(killerObject, victimObject))
            return;
        // Counts only those that wait, as the shown one has left the queue. With a limit of 3, one
        // is shown, three wait and a further kill is dropped.
        if (s_KillingInfoQueue.Count >= Config.FindIntValue(ClientConfigData.Keys.KILL_MESSAGE_MAX_STACK, int.MaxValue))
            return;

        s_KillingInfoQueue.Enqueue(new(
            killerObject.CharacterData.CharacterNick, killerObject.Realm, ServerOf(killerObject),
            victimObject.CharacterData.CharacterNick, victimObject.Realm, ServerOf(victimObject), killStreak));
        // The kill is queued before this, since ShowNext takes it from the queue. If no banner
        // comes about, it stays there for a later call.
        if (!s_IsDisplaying && UIManager.instance.GetOrNew<UI_KillIndicator>() is var banner && banner.Exists())
            banner.ShowNext();
    }

    public static void ClearKillingInfo() => s_KillingInfoQueue.Clear();

    public static Sprite? GetRealmSprite(E_REALM realm) => GameResourceManager.instance.GetSpriteFromPool(realm switch
    {
        E_REALM.TARSK => "Gauge_IconVesmor",
        E_REALM.HOLLIN => "Gauge_IconCalidre",
        _ => "",
    });

    public override void OnAwake()
    {
        base.OnAwake();
        s_IsDisplaying = true;
        WhileAlive.Add(SceneManager.instance.OnSceneLoadStart, OnSceneLoadStart);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        // The timer of an earlier notice would otherwise go on and close this one too soon.
        StopRoutines();
        StartRoutine(CloseAfter(Config.FindFloatValue(ClientConfigData.Keys.KILL_MESSAGE_MAX_DISPLAYTIME, 0)));
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (s_KillingInfoQueue.Count > 0)
            ShowNext();
        else
            UIManager.instance.Delete(uiFrame);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        s_IsDisplaying = false;
        // A result clears it away in the middle of them.
        ClearKillingInfo();
    }

    /// <summary>
    /// Kills of oneself and kills in raids are left out. On the battlefield, IsPlayer must hold for
    /// the killer or the victim.
    /// </summary>
    private static bool IsAnnounced(CharacterObject killer, CharacterObject victim)
    {
        var scene = SceneManager.instance;
        return scene.IsBattleScene() && !scene.IsRaidTypeScene()
            && killer.CharacterData.CharacterNumber != victim.CharacterData.CharacterNumber
            && (!scene.IsBattleFieldScene() || killer.IsPlayer() || victim.IsPlayer());
    }

    private static string ServerOf(CharacterObject character) =>
        DomainManager.instance.GetServerNameByCharacterNumber(character.CharacterData.CharacterNumber);

    /// <summary>
    /// The queue must not be empty, or Dequeue throws. Show has just added a kill, and OnClose
    /// checks the count.
    /// </summary>
    private void ShowNext()
    {
        SetKillingInfo(s_KillingInfoQueue.Dequeue());
        Open();
    }

    private void SetKillingInfo(KillingInfo kill)
    {
        (m_KillerNameText.Text, m_KillerRealmImage.Sprite, m_KillerServerNameText.Text) = (kill.KillerName, GetRealmSprite(kill.KillerRealm), kill.KillerServerName);
        (m_VictimNameText.Text, m_VictimRealmImage.Sprite, m_VictimServerNameText.Text) = (kill.VictimName, GetRealmSprite(kill.VictimRealm), kill.VictimServerName);
        m_KillerServerNameText.Owner.Active = m_VictimServerNameText.Owner.Active = DomainManager.instance.IsPlayDomainGroupMatching;
        // A streak starts to show at 2.
        m_KillStreakObject.Active = kill.KillStreak > 1;
        m_KillStreakText.Text = TextDataTable.instance.GetTextFormat(TextEnum.UI_Kill_Receive_17004701, kill.KillStreak);
    }

    private IEnumerator CloseAfter(float delay)
    {
        var (start, least) = (Clock.RealTime, Config.FindFloatValue(ClientConfigData.Keys.KILL_MESSAGE_MIN_DISPLAYTIME, 0));
        // The queue is counted anew each frame, so kills that arrive now shorten the notice in
        // view. If the delay were 2 seconds and the least 1, three waiting would leave 1.4
        // seconds, and six would give 0.8, which the least raises to 1.
        while (Clock.RealTime <= start + MathF.Max(least, delay - HurrySeconds * s_KillingInfoQueue.Count))
            yield return null;
        Close();
    }

    private void OnSceneLoadStart(SceneData scene)
    {
        // Emptied before closing, because OnClose goes on to the next notice while any is left.
        ClearKillingInfo();
        CloseImmediate();
    }

    /// <summary>
    /// Holds names and realms as they were at the kill, so a notice that waits does not need the
    /// two characters any more.
    /// </summary>
    public readonly record struct KillingInfo(
        string KillerName, E_REALM KillerRealm, string KillerServerName, string VictimName, E_REALM VictimRealm, string VictimServerName, int KillStreak);
}
