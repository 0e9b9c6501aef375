using Engine;
using Keys = ClientConfigData.Keys;

/// <param name="Seconds">The length of the rest.</param>
/// <param name="InBag">By item serial, how many pieces came into the bag.</param>
/// <param name="InMail">By item index.</param>
public sealed record RestResult(float Seconds, long Exp, long Gold, int Deaths, Dictionary<int, int> InBag, Dictionary<uint, RewardItem> InMail);

/// <summary>Counts what the character gains while nobody touches the controls, and shows it when the player is back.</summary>
public sealed class BreakTimeCollectManager : GameAppManager
{
    private const float PauseSeconds = 1;

    /// <summary>By item serial, the pieces that came into the bag; by item index, what went to the mailbox.</summary>
    private readonly Dictionary<int, int> m_CollectItemAdd = [];
    private readonly Dictionary<uint, RewardItem> m_CollectItemToMail = [];

    /// <summary>Seconds since the last input; null until a character has been selected.</summary>
    private float? m_IdleTime;
    private bool m_IsCollect;
    private float m_StartCollectTime;

    /// <summary>What the character had when the counting began.</summary>
    private long m_CharGold, m_CharExp;

    public long AccrueGold => Gold - m_CharGold;
    public long AccrueExp => Exp - m_CharExp;
    public float AccrueTime => Clock.UnscaledTime - m_StartCollectTime;
    public int DeathCount { get; private set; }

    /// <summary>Nobody has touched the controls for some minutes.</summary>
    public bool IsResting => m_IdleTime > ConditionTime;

    /// <summary>Somebody is there, and does nothing at the moment: what takes the controls now takes no press with it.</summary>
    public bool IsPausing => m_IdleTime > PauseSeconds && !IsResting;

    private static CharacterObject? Player => CharacterManager.instance.Player;
    private static long Gold => UserDataStorage.AccountInfo.Value.SelectedRealm?.Coin ?? 0;
    private static long Exp => Player.Exists() ? Player.CharacterData.Exp.Value : 0;

    // The tables are loaded after this manager is created.
    private static int ConditionTime => Seconds(Keys.ItemsObtainedDuringRestCheckConditionTime);
    private static int ItemsObtainedTime => Seconds(Keys.ItemsObtainedDuringRestCheckPrintTime);

    private bool HasNews => AccrueGold != 0 || AccrueExp != 0 || DeathCount > 0 || m_CollectItemAdd.Count > 0 || m_CollectItemToMail.Count > 0;

    public override void OnCreate(GameApp app)
    {
        CharacterManager.instance.SelectedCharacterNumber.AddListenerDelegate(OnUpdateCharacterSelectInfo, getValue: false);
        PacketFlow_Item.OnPlayerItemAdd.Add(OnPlayerItemAdd);
        PacketFlow.OnSCCharacterResurrect += OnSCCharacterResurrect;
    }

    public override void OnDestroy()
    {
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.SelectedCharacterNumber.RemoveListenerDelegate(OnUpdateCharacterSelectInfo);
        PacketFlow_Item.OnPlayerItemAdd.Remove(OnPlayerItemAdd);
        PacketFlow.OnSCCharacterResurrect -= OnSCCharacterResurrect;
    }

    public override void OnFocus(bool focused)
    {
        if (focused)
            Reset();
    }

    public override void OnPause(bool paused) => OnFocus(!paused);

    public override void OnFrame()
    {
        var scenes = SceneManager.instance;
        if (m_IdleTime is null || scenes.CurrentScene is null || scenes.IsMainLoginScene() || ClientLoading.IsLoading || GameAppPrePlay.IsPrePlay)
            return;

        // Who runs for minutes with one key held is not away.
        if (Input.IsUsed)
            Reset();
        else if ((m_IdleTime += Clock.UnscaledDelta) > ConditionTime && !m_IsCollect)
            Apply();
    }

    public void RewardToMailArr(Reward[] rewards)
    {
        if (!m_IsCollect || !Player.Exists())
            return;

        foreach (var reward in rewards)
        {
            if (RewardItem.CreateRewardItem(reward, Player.CharacterData.CharacterTableIndex) is not { } item)
                continue;
            item.IsInMail = true;
            m_CollectItemToMail.TryAdd(reward.refIndex, item);
            m_CollectItemToMail[reward.refIndex].CollectItemCount += (int)reward.amount;
        }
    }

    private static int Seconds(string minutesKey) => 60 * ClientConfigDataTable.instance.FindIntValue(minutesKey, 0);

    private void OnUpdateCharacterSelectInfo(long characterNumber, ParameterType param) => Reset();

    private void OnPlayerItemAdd(int serial, int addStackCount)
    {
        if (m_IsCollect)
            m_CollectItemAdd[serial] = m_CollectItemAdd.GetValueOrDefault(serial) + addStackCount;
    }

    private void OnSCCharacterResurrect(E_RESULT result)
    {
        if (m_IsCollect && result == E_RESULT.SUCCESSED)
            DeathCount++;
    }

    private void Apply() => (m_IsCollect, m_CharGold, m_CharExp, m_StartCollectTime) = (true, Gold, Exp, Clock.UnscaledTime);

    private void Reset()
    {
        if (m_IsCollect && SceneManager.instance.IsBreakTimeCollectableScene() && AccrueTime > ItemsObtainedTime && Player.Exists() && HasNews)
            AddResult();

        (m_IdleTime, m_IsCollect, DeathCount) = (0, false, 0);
        m_CollectItemAdd.Clear();
        m_CollectItemToMail.Clear();
    }

    /// <summary>He reads it at once, if he only looks in while automatic play fights, or else after his own fight or a tutorial. The counts begin anew at once.</summary>
    private void AddResult()
    {
        var rest = new RestResult(AccrueTime, AccrueExp, AccrueGold, DeathCount, new(m_CollectItemAdd), new(m_CollectItemToMail));
        GameApp.instance.OpeningQueue.AddResult(() =>
        {
            if (UIManager.instance.Get<UI_DuringRestPopup>() is var old && old.Exists())
                old.Close();
            var window = UIManager.instance.Open<UI_DuringRestPopup>();
            window.UpdateView(rest);
            return window;
        });
    }
}
