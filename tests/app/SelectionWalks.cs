using Engine;

namespace Tests.App;

public class SelectionWalks
{
    [Fact]
    public void Texts_name_the_selected_character() => Walk.Run(NameThePlayer);

    [Fact]
    public void A_server_transfer_runs_to_its_result() => Walk.Run(Transfer);

    [Fact]
    public void A_server_transfer_without_an_answer_leads_back_to_the_start() => Walk.Run(UnansweredTransfer);

    private static void UnansweredTransfer()
    {
        using var walk = Walk.Offline(WalkSetup.Unseen);
        NetworkManager.instance.Enabled = true;
        PacketFlow_Login.CS_ServerImmigration("Mover");
        walk.StepSeconds(11);
        Assert.True(walk.Sees(TextEnum.DISCONNECTHANDLER_FAILED_CONNECT.Text().ReplaceLineEndings(" ")), Walk.Tree());
        walk.Press(walk.Await<UI_BMessageBox>().m_uiButtonOk);
    }

    private static void NameThePlayer()
    {
        using var walk = Walk.InField(new() { Name = "Torgan" }, WalkSetup.Unseen with { Language = Languages.Japanese });
        Assert.Equal("Torgan ウォリアー ウォリアー he", NounSubstitutionUtil.instance.Do("<user> <job> <heroname> <gender=he/she>").text);
        Assert.Matches(@"^Rv \d+, Cv \d+ <.+>\nRoom: \d+$", UIManager.instance.uiVersionInfo!.m_Text.Text);
    }

    /// <summary>The local server has no other to offer, so the test says what a list with one would lead to.</summary>
    private static void Transfer()
    {
        using var walk = Walk.InField(setup: WalkSetup.Unseen);
        var transfer = UserDataStorage.ServerMovementInfomation;
        transfer.m_ServerMovementItemSerialNumber = 1;
        PacketFlow_Login.SC_ServerImmigrationAvailableList(new() { eResult = E_RESULT.SUCCESSED, isCheckTblServerImmigration = true });
        UIManager.instance.Delete(walk.Await<UI_ServerMovement_Popup>().uiFrame);

        var question = UIManager.instance.New<UI_ServerMovementConfirm_Popup>();
        question.SetServerShowType(UI_ServerMovementConfirm_Popup.PopupShowType.ServerMove, domainId: 2, productIndex: 0);
        walk.Press(question.m_MailBoxAllReceived);
        walk.Press(question.m_Caution);
        walk.Press(question.m_BtnConfirm);
        var name = walk.Await<UI_EnterName>();
        walk.Press(name.txtName);
        walk.Type("Mover");
        walk.Press(name.btnOk);

        walk.Await(() => !transfer.IsServerMovementState && !name.Exists());
        Assert.True(walk.Sees(TextDataTable.instance.GetText(TextEnum.UI_SERVERIMMIGRATION_15).ReplaceLineEndings(" ")), Walk.Tree());
    }
}
