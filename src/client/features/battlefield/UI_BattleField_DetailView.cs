/*
 * Turns the scoreboard into two scroll lists, one for each realm, plus a line for the player
 * himself. OnClick_Refresh requests the scores, and SetData takes the entries, finds each
 * fighter's character, and pushes him into the list of his realm, where he gets his place. Each
 * list row is then drawn from an ItemData. A cover over the refresh button spaces out the requests
 * and removes itself when its time is up.
 */
using Engine;

/// <summary>The scores of everybody on the battlefield: the player's own, those of his realm, and below them the other realm's.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_DetailView : UIPopup
{
    public UI_BattleField_DetailView_RefreshButton m_RefreshDisabled;

    /// <summary>Behind the player's own line: for Tarsk, then for Hollin.</summary>
    public SceneObject[] m_Background = [];
    public UI_ScrollViewTemplate m_TopScrollView;
    public UI_ScrollViewTemplate m_BottomScrollView;
    public UI_BattleField_DetailView_Item m_MyInfo;

    /// <summary>The fighters of one realm, the best first.</summary>
    public sealed class ItemDataSource : IDataSource
    {
        public const int MaxCount = 200;

        private readonly List<UI_BattleField_DetailView_Item.ItemData> m_Data = [];

        public object? GetData(int index) => m_Data.ElementAtOrDefault(index);

        public int GetTotalCount() => m_Data.Count;

        /// <summary>Equals share a place, and the next one has his own: 1, 1, 3. Null when the list is full.</summary>
        public UI_BattleField_DetailView_Item.ItemData? Push(CharacterObjectData character, BattleFieldScoreBoardEntry entry)
        {
            if (m_Data.Count >= MaxCount)
                return null;
            // Compares with the last entry alone, so equal scores share a place just when they
            // come one after the other: entries must be pushed in order of score. Count + 1 skips
            // the shared places: after 50 and 50, a 30 finds two entries and becomes third.
            var rank = m_Data is [.., var last] && last.PlayerResult.playScoreAccum == entry.playScoreAccum ? last.Rank : m_Data.Count + 1;
            m_Data.Add(new(character, rank, entry));
            return m_Data[^1];
        }
    }

    /// <param name="resultArr">The best first.</param>
    public void SetData(BattleFieldScoreBoardEntry[] resultArr)
    {
        ItemDataSource own = new(), others = new();
        foreach (var entry in resultArr)
        {
            var actor = CharacterManager.instance.GetCharacterObject(entry.charNo);
            // An entry whose character is not present is left out before Push, so it takes no
            // place in the ranking either.
            if (!actor.Exists())
                continue;
            var item = (actor.Realm == SceneDataTable.SelectedRealm ? own : others).Push(actor.CharacterData, entry);
            // Push gives null for a full list. The player's own line then stays as it was, like
            // when he is not among the entries.
            if (item is null || !actor.IsPlayer())
                continue;
            m_MyInfo.UpdateView(item, isSelected: false);
            // Realm values start at 1 here, the backgrounds at 0, hence the minus one.
            m_Background.ShowOnly((int)actor.Realm - 1);
        }
        // Handed over after the loop, when both sources are complete.
        Show(m_TopScrollView, own);
        Show(m_BottomScrollView, others);
    }

    public void OnClick_Refresh()
    {
        // Activating the cover makes it stamp its StartTime, so the wait begins with this press.
        m_RefreshDisabled.Owner.Active = true;
        PacketFlow_BattleField.Send_CS_BattleFieldScoreBoard();
    }

    private static void Show(UI_ScrollViewTemplate list, ItemDataSource fighters)
    {
        list.SetDataSource(fighters);
        list.UpdateRect(true);
    }
}

/// <summary>A fighter and what he has done.</summary>
public sealed class UI_BattleField_DetailView_Item : RealmFighterRow
{
    /// <summary>
    /// Holds the character data taken when the list was built, so a row can still show the class of
    /// a fighter who has left.
    /// </summary>
    public sealed record ItemData(CharacterObjectData CharObjectData, int Rank, BattleFieldScoreBoardEntry PlayerResult);

    [Optional] public Label? m_LevelText;
    public Label m_KillCountText;
    public Label m_ScoreText;
    [Optional] public Label? m_ServerName;
    [Optional] public Label? m_TitleText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another kind, or null, leaves the row untouched.
        if (data is not ItemData { CharObjectData: var character, PlayerResult: var result } item)
            return;

        // Whoever has left since has only his figures.
        var actor = CharacterManager.instance.GetCharacterObject(result.charNo);
        ShowFighter(item.Rank, character.CharacterTableIndex, actor.Exists() ? character.CharacterNick : "-");
        (m_KillCountText.Text, m_ScoreText.Text) = ($"{result.killCount:n0}", $"{result.playScoreAccum:n0}");
        if (!actor.Exists())
        {
            // Rows are redrawn with other fighters, so whatever the previous one left must be
            // wiped. The marks for the player himself are put out here because the return skips
            // ShowRealm.
            m_LevelText.Write("");
            m_ServerName.Write("");
            m_TitleText.Write("");
            m_IsMeImage1.enabled = m_IsMeImage2.enabled = false;
            return;
        }

        m_LevelText.Write($"{TextEnum.UI_PlayerStatus_15000168.Text()}{character.Level}");
        m_ServerName.Write(DomainManager.instance.GetServerNameByCharacterNumber(result.charNo));
        m_TitleText.Write(CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(character.TitleIndex, color: true));
        // An index below 1 means no title, and the label is hidden.
        m_TitleText.ShowIf(character.TitleIndex >= 1);
        ShowRealm(actor.Realm, actor.IsPlayer());
    }
}

/// <summary>Covers the refresh button until it may be pressed again.</summary>
public sealed class UI_BattleField_DetailView_RefreshButton : BComponent
{
    public Label m_RemainingTime;

    /// <summary>In seconds.</summary>
    public int m_Duration = 10;

    public double StartTime { get; private set; }

    /// <summary>
    /// Set on every activation, so each press of refresh gets the full duration.
    /// </summary>
    protected override void WhenEnabled() => StartTime = Clock.RealTime;

    protected override void EachFrame()
    {
        // With 10 seconds and 3.4 gone, 6.6 are left and the label says 7. Below zero the
        // component switches its own object off, which uncovers the button.
        var left = StartTime + m_Duration - Clock.RealTime;
        Owner.Active = left >= 0;
        m_RemainingTime.Text = UtilCode.ConvertToSimpleTimeString((int)left + 1);
    }
}
