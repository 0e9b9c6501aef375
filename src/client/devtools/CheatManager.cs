using System.Globalization;
using Engine;
using static E_CHEAT_TYPE;

/// <summary>Sends cheats, applies the server's replies to what the client knows, and reports them.</summary>
public sealed partial class CheatManager : SingletonBehaviour<CheatManager>
{
    private const Key WindowKey = Key.F1;
    private const int AutoPlayLevel = 30;

    private readonly Dictionary<E_CHEAT_TYPE, Command> m_dicCommand = [];
    private readonly Dictionary<E_CHEAT_TYPE, CheatSceneLoad> m_dicCheatLoad = [];
    private readonly List<E_CHEAT_TYPE> m_ListCombatToggle = [];
    private bool m_AllowShowResultMessageBox = true;
    private UI_BMessageBox? m_Notice;

    /// <summary>A cheat has cleared the dungeon, so its result leads back to the field.</summary>
    public bool m_DungeonClearSent;

    public CheatManager() => RegisterCommands();

    /// <summary>Applies a cheat of the client's own again after a scene load.</summary>
    public delegate void CheatSceneLoad();

    /// <summary>Whether successes are reported; failures always are.</summary>
    public bool AllowShowResultMessageBox { get => m_AllowShowResultMessageBox; set => m_AllowShowResultMessageBox = value; }

    /// <summary>The gauge that was last asked for: the reply does not repeat it.</summary>
    public long CheatAwakenGauge { get; set; }

    /// <summary>The script that the console started last.</summary>
    public Routine? RunningScript { get; set; }

    /// <summary>Raised for every reply, after it was applied and reported.</summary>
    public XAction<SC_Cheat> OnReply { get; } = new();

    /// <summary>Takes a young character past the first quests and gives it tickets, so that it can play unattended.</summary>
    public static void PrepareAutoPlay()
    {
        if (!instance.Exists() || PlayerData is not { Level: < AutoPlayLevel })
            return;

        var realm = CharacterManager.instance.Player!.Realm;
        if (realm is E_REALM.TARSK or E_REALM.HOLLIN)
            instance.SendPacket(QUEST_CLEAR, realm == E_REALM.TARSK ? 105011207 : 205011207);
        instance.SendPacket(CHARACTER_LV, AutoPlayLevel);
        instance.SendPacket(CHARACTER_TICKET, "4 30000");
    }

    private static CharacterObjectData? PlayerData =>
        CharacterManager.instance is var characters && characters.Exists() && characters.Player.Exists() ? characters.Player.CharacterData : null;

    public void SendPacket(E_CHEAT_TYPE type, object arg) => PacketFlow_Cheat.Send_CS_Cheat(type, Convert.ToString(arg, CultureInfo.InvariantCulture) ?? "");

    public void OnRecv(SC_Cheat packet)
    {
        if (packet.IsSuccess)
            Apply(packet);
        else
            UI_BMessageBox.Show(packet.result == E_RESULT.FAILED_NOT_READY ? TextEnum.Cheat_NotBuilt : TextEnum.UI_Cheat_219);
        OnReply.DoEach(packet);
    }

    public void RegisterCommand(Command command) => m_dicCommand.Add(command.CheatType, command);

    /// <summary>The first callback of a type stays.</summary>
    public void RegisterEvent(E_CHEAT_TYPE type, CheatSceneLoad callback) => m_dicCheatLoad.TryAdd(type, callback);

    public void RegeisterToggleOn(E_CHEAT_TYPE type)
    {
        if (!IsCheckToggle(type))
            m_ListCombatToggle.Add(type);
    }

    public void RegeisterToggleOff(E_CHEAT_TYPE type) => m_ListCombatToggle.Remove(type);

    public bool IsCheckToggle(E_CHEAT_TYPE type) => m_ListCombatToggle.Contains(type);

    public void OnCheatSceneLoad_FromSceneManager()
    {
        foreach (var type in m_ListCombatToggle.ToArray())
            m_dicCheatLoad.GetValueOrDefault(type)?.Invoke();
    }

    protected override void EachFrame()
    {
        if (ClientSettings.Current.IsDeveloper && Input.Pressed(WindowKey) && UIManager.instance.Exists())
        {
            using var scope = Intent.User.Resume();
            OnWindowKey();
        }
    }

    /// <summary>First the window, then the console for scripts, then neither.</summary>
    private static void OnWindowKey()
    {
        var screens = UIManager.instance;
        if (UI_Cheat_Character.AreScreensHidden)
            UI_Cheat_Character.OnClickToggleUI();
        else if (screens.Get<UI_CheatConsole>() is var console && console.Exists())
            console.Close();
        else if (screens.Get<UI_Cheat>() is var window && window.Exists() && window.Owner.Active)
            window.OnClickScript();
        else
            screens.GetOrNew<UI_Cheat>().Owner.Active = true;
    }

    private void Apply(SC_Cheat packet)
    {
        m_dicCommand.GetValueOrDefault(packet.cheatType)?.ReceivePacket(packet);
        if (AllowShowResultMessageBox)
            Report(packet);
    }

    private void Report(SC_Cheat packet)
    {
        if (packet.cheatType is EVENT_ATTENDANCE_MONTH_COUNT or INVEN_RESET or GUILD_ATTEND_REWARD or GUILD_DONATION_REWARD or GUILD_WAR_REWARD)
            UI_BMessageBox.Show(TextEnum.UI_Cheat_220);
        if (packet.cheatType == SHOPDISPLAY_DIFF_TIME)
            NetworkManager.instance.serverTime.SetShopDisplayTimeDiff(packet.shopDisplaydiffSec);

        var notice = packet.cheatType switch
        {
            CHARACTER_RPTLV or CHARACTER_RPT => TextEnum.UI_Cheat_221.Text(),
            HOST_CMD => packet.result is E_RESULT.SUCCESSED or E_RESULT.SUCCESSED_CHEAT ? null : TextEnum.UI_Cheat_223.Text(),
            >= TOWER_CANCEL_PICK and <= TOWER_SINGLE_FLOOR_SETTING => TextEnum.UI_Cheat_224.Text(),
            GUILD_MEMBER_WEEKLY_REWARD => "게임 재접속을 해야 적용됩니다.",
            _ => TextEnum.UI_Cheat_222.Text(),
        };

        // Some buttons send a whole series of cheats; one box tells of all.
        if (notice is not null && !(m_Notice.Exists() && m_Notice.TextContents == notice))
            m_Notice = UI_BMessageBox.Show(notice);
    }
}
