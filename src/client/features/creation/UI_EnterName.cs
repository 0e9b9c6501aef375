using Engine;

/// <summary>Asks for a character's name. The server says whether it is free.</summary>
public sealed partial class UI_EnterName : UIPopup
{
    public const int MaxLength = 10;
    private const string ScreenName = nameof(UI_EnterName);

    public Label Title;
    public TextInput txtName;
    public Button btnOk;
    public SceneObject m_AlertText;

    /// <summary>The server has accepted the name.</summary>
    public XAction OnClosing { get; } = new();

    /// <summary>The player does not want to.</summary>
    public XAction OnESCClosing { get; } = new();

    /// <summary>Empty until one was given.</summary>
    public string SelectedName { get; private set; } = "";

    /// <summary>Why the server did not take a character's name, in words.</summary>
    public static string DescribeRefusal(E_RESULT result) => result switch
    {
        E_RESULT.FAILED_PROHIBIT => TextEnum.ITEM_CHANGETICKET_MSG_09.Text(),
        E_RESULT.FAILED_NOT_EXIST or E_RESULT.FAILED_ALREADY_EXIST or E_RESULT.FAILED_NOT_READY or E_RESULT.FAILED_DB_ERROR =>
            ErrorMessageTable.instance.GetDescription(result),
        _ => ErrorMessageTable.instance.GetDescription(E_RESULT.FAILED_INVALID_STRING),
    };

    public void ShowAlertText(bool show) => m_AlertText.Active = show;

    /// <summary>The name is for the server that the character moves to.</summary>
    public void SetServerMovementTitle() => Title.Text = TextDataTable.instance.GetText(TextEnum.UI_SERVERIMMIGRATION_13);

    public void btnOk_Click()
    {
        txtName.Text = SelectedName = txtName.Text.Trim();
        if (SelectedName.Length is < 1 or > MaxLength)
        {
            Refuse(TextEnum.MESSAGE_UI_EnterName_01.Text());
            return;
        }

        btnOk.Interactable = false;
        if (UserDataStorage.ServerMovementInfomation.IsServerMovementState)
            PacketFlow_Login.CS_ServerImmigration(SelectedName);
        else
            PacketFlow_Login.CS_CharacterNickCheck(SelectedName);
    }

    public void btnCancel_Click() => OnDownBackButton();

    public override bool OnDownBackButton()
    {
        // A transfer that is given up must not take the next new character's name for its own.
        UserDataStorage.ServerMovementInfomation.Clear();
        SelectedName = "";
        End(OnESCClosing);
        return true;
    }

    public void packetFlow_RealmNickChecked(E_RESULT result)
    {
        if (result == E_RESULT.SUCCESSED)
        {
            End(OnClosing);
            CrashReporter.instance.SetUserId(SelectedName);
            return;
        }

        Refuse(DescribeRefusal(result));
        btnOk.Interactable = true;
    }

    protected override void WhenStarted()
    {
        PacketFlow_Login.OnSCCharacterNickChecked += packetFlow_RealmNickChecked;
        txtName.Select();
    }

    protected override void WhenDestroyed() => PacketFlow_Login.OnSCCharacterNickChecked -= packetFlow_RealmNickChecked;

    /// <summary>Once he has read why, the player can type the next name.</summary>
    private void Refuse(string reason) => UI_BMessageBox.Show(reason).OnClosing.Add(_ => txtName.Select());

    private void End(XAction told)
    {
        Close();
        UIManager.instance.OnCloseUi.DoEach(ScreenName);
        told.DoEach();
    }
}
