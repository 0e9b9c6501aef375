/*
 * Lists the fighters given to UpdateView, with their count against the rule's maximum above. Each
 * becomes a ScrollItemData, from which UI_SiegeSkirmishMemberScrollItem fills its row.
 */
using Engine;

/// <summary>Who fights for the player's realm.</summary>
[PlainTemplate(false)]
public sealed class UI_SiegeSkirmish_Member : UIPopup
{
    public Label m_TextCount;
    public UI_ScrollViewTemplate m_ScrollView;

    public void UpdateView(CharacterInfoSummary[] summaries)
    {
        m_TextCount.Text = TextEnum.GUILDWAR_UI_24.Text(summaries.Length, SiegeSkirmishManager.instance.SelectRuleData?.PlayerCountMax ?? 0);
        // Rows keep the order of the array and are numbered from 1.
        m_ScrollView.SetData([.. summaries.Select(static (summary, index) => new UI_SiegeSkirmishMemberScrollItem.ScrollItemData(index + 1, summary))]);
    }
}

public sealed class UI_SiegeSkirmishMemberScrollItem : ScrollViewSlot
{
    public Label m_TextNumber, m_TextName, m_TextClass, m_TextBattlePoint, m_TextAttack, m_TextDefence;

    public sealed record ScrollItemData(int Number, CharacterInfoSummary InfoSummary);

    /// <summary>
    /// Data of another type leaves the row as it was. Battle points are the sum of attack and
    /// defence: 700 and 200 give 900.
    /// </summary>
    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not ScrollItemData(var number, var fighter))
            return;
        (m_TextNumber.Text, m_TextName.Text) = ($"{number}", fighter.charNick);
        m_TextClass.Text = CharacterDataTable.instance.GetItemFromPool((int)fighter.charIndex)?.Name ?? "";
        (m_TextBattlePoint.Text, m_TextAttack.Text, m_TextDefence.Text) = ($"{fighter.charAtk + fighter.charDef:n0}", $"{fighter.charAtk:n0}", $"{fighter.charDef:n0}");
    }
}
