using System.Globalization;
using Engine;

/// <summary>What players get for choosing a recommended server. The amount ships with the client.</summary>
public abstract class ServerRecommendFixedRewardBase : UIPopup
{
    public Label m_TxtItemCount;

    public void Init()
    {
        var text = BuiltInTextDataTable.instance.GetText(BuiltInTextEnum.UI_GameServerLogin_3766);
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var count);
        m_TxtItemCount.Text = "x" + count.ToString("#,##0", GameApp.ActiveCultureInfo);
    }

    public override bool OnDownBackButton()
    {
        Close();
        return true;
    }

    public override void Close()
    {
        Main_Intro.RemovePopup(this);
        Owner.Destroy();
    }

    protected override void WhenDestroyed() => Main_Intro.RemovePopup(this);
}

/// <summary>Advertises the reward over the server list.</summary>
public sealed class UI_ServerRecommendFixedReward_Popup : ServerRecommendFixedRewardBase
{
    public void OnClickReward()
    {
        var popup = IntroScreens.Make<UI_ServerRecommendFixedRewardInfo_Popup>(Owner);
        popup.Init();
        Main_Intro.AddPopup(popup);
    }
}

/// <summary>The reward in detail.</summary>
public sealed class UI_ServerRecommendFixedRewardInfo_Popup : ServerRecommendFixedRewardBase;
