/*
 * Lists the contents of a reward package. InitRecommandRealmPopup calls InitPopup for the list and
 * then adds the realm's background, title and text, while InitPopup alone leaves those as they
 * are.
 */
using Engine;

/// <summary>Advertises what new characters of a recommended realm get.</summary>
public sealed class UI_ServerRecommendReward_Popup : UIPopup, INotice
{
    /// <summary>Rewards that differ by class are shown for this one.</summary>
    public const int DEFAULT_CHARACTER_INDEX = SystemDefine.CharacterID.Warrior;

    public Label m_TxtTitle;
    public Label m_TxtDescription;
    public SceneObject m_BackTarsk;
    public SceneObject m_BackHollin;
    public UI_ScrollViewTemplate m_Rewards;

    public void InitRecommandRealmPopup(int rewardPackageIndex, int realm)
    {
        InitPopup(rewardPackageIndex);
        // There are only two looks: a number other than Realm1 is shown as Hollin.
        var isTarsk = realm == SystemDefine.RealmID.Realm1;
        m_BackTarsk.Active = isTarsk;
        m_BackHollin.Active = !isTarsk;
        var texts = TextDataTable.instance;
        var name = BuiltInTextDataTable.instance.GetText(isTarsk ? BuiltInTextEnum.REALM_TARSK : BuiltInTextEnum.REALM_HOLLIN);
        m_TxtTitle.Text = texts.GetText(TextEnum.UI_SERVERRECOMMENDREWARD_POPUP_RECOMMEND);
        m_TxtDescription.Text = texts.GetTextFormat(TextEnum.UI_SERVERRECOMMENDREWARD_POPUP_REGION_FORMAT, name);
    }

    /// <summary>Lists the items of a package.</summary>
    public void InitPopup(int rewardPackageIndex)
    {
        // The package is wrapped as one reward with a count of 1, and Expand turns it into the
        // items listed.
        m_Rewards.SetData(UI_RewardPopupUtility.Expand(new(E_REWARD_TYPE.PACKAGE, rewardPackageIndex, 1), DEFAULT_CHARACTER_INDEX));
        // An entry that is not a RewardItem reaches ShowPopup as null.
        m_Rewards.SetOnClickSlot(static (_, reward) => UI_RewardPopupUtility.ShowPopup(reward as RewardItem, DEFAULT_CHARACTER_INDEX, true, null));
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }
}
