/*
 * Fills the popup that ranks the members of a finished raid, and the slots of its list. UpdateView
 * takes the whole outcome: it switches the realm's background, writes title, time and grade, then
 * hands the members to the scroll view. The item class turns one member into one slot. The button
 * and the back key share one way out, which runs the OnClosed handlers and then closes.
 */
using Engine;

/// <summary>What everybody in a raid has done.</summary>
[PlainTemplate(false)]
public abstract class RaidResultRanking : UIPopup, INotice
{
    /// <summary>The backgrounds of the realms.</summary>
    public SceneObject m_PanelTarsk, m_PanelHollin;
    public Label m_RaidTitle;
    public SceneObject[] ResultObjects = [];
    public Label m_TextPlayTime;
    public Image m_ImageBossGrade;
    public UI_ScrollViewTemplate m_ScrollView;

    public XAction OnClosed { get; } = new();

    public void UpdateView(RaidOutcome outcome)
    {
        (m_PanelTarsk.Active, m_PanelHollin.Active) = (SceneDataTable.SelectedRealm == E_REALM.TARSK, SceneDataTable.SelectedRealm == E_REALM.HOLLIN);
        outcome.ShowResult(ResultObjects);
        (m_RaidTitle.Text, m_TextPlayTime.Text) = (outcome.Title.Text(), outcome.PlayTime);
        m_ImageBossGrade.Sprite = DungeonLooks.SpriteOf(outcome.Icon);
        // An outcome without an icon turns the image off, so that no empty picture stands there.
        m_ImageBossGrade.Enabled = outcome.Icon is not null;
        m_ScrollView.SetData(outcome.Members);
    }

    public void OnClickOk()
    {
        // The handlers run before Close, while the popup is still open.
        OnClosed.DoEach();
        Close();
    }

    public override bool OnDownBackButton()
    {
        OnClickOk();
        return true;
    }
}

public sealed class UI_DungeonPartyRaidResultRanking : RaidResultRanking;

public sealed class UI_DungeonPartyRaidResultRankingItem : ScrollViewSlot
{
    public SceneObject m_ImageIsMe;
    public SceneObject m_ImageRankingTop;
    public Label m_ImageRankingNumber;
    public Image m_ImageClassIcon;
    public Label m_TextNickname;
    public Label m_TextServerName;
    public Label m_TextScore;
    public Label m_TextAttackDamage;
    public Label m_TextHeal;
    public Label m_TextAttackedDamage;
    public Label m_TextDeathCount;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another kind leaves the slot as it was last filled.
        if (data is not PartyRaidMemberInformation { RaidRankingInfo: var figures } member)
            return;

        (m_ImageIsMe.Active, m_ImageRankingTop.Active) = (member.IsPlayer, figures.Ranking == 0);
        // Ranking counts from zero: 0 is shown as "1" and gets the mark of the top rank, 3 is
        // shown as "4".
        m_ImageRankingNumber.Text = $"{figures.Ranking + 1}";
        m_ImageClassIcon.Sprite = UtilCode.GetIconByCharacterClassEmblem(member.CharacterTableIndex);
        (m_TextNickname.Text, m_TextServerName.Text) = (member.CharacterName, DomainManager.instance.GetServerNameByCharacterNumber(member.CharacterNumber));
        (m_TextScore.Text, m_TextAttackDamage.Text, m_TextHeal.Text) = ($"{figures.Score:n0}", $"{figures.AttackDamageAmount:n0}", $"{figures.HealAmount:n0}");
        (m_TextAttackedDamage.Text, m_TextDeathCount.Text) = ($"{figures.AttackedDamageAmount:n0}", $"{figures.DeathCount:n0}");
    }
}
