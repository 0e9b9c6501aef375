using System.Collections;
using Engine;

/// <summary>Drives the account service by hand.</summary>
public sealed class TestCode : UIPopup
{
    private static PlatformZelqo Zelqo => PlatformZelqo.instance;
    private static LumoxAccount Account => LumoxAccount.Instance;

    public void OnClick_StartZelqo() => Run(Zelqo.CO_Init(new()));
    public void OnClick_LoginZelqo() => Account.Login(E_LOGIN_MEM_TYPE.GUEST, Zelqo);
    public void OnClick_loginZelqoGuest() => Account.Login(E_LOGIN_MEM_TYPE.GUEST, Zelqo);
    public void OnClick_TestFaceBookLogin() => Account.Login(E_LOGIN_MEM_TYPE.FACEBOOK, Zelqo);
    public void OnClick_LogoutZelqo() => Run(Zelqo.CO_Logout());
    public void OnClick_ConnectPlatform() => Account.ConnectGamePlatform(Zelqo);
    public void OnClick_DisconnectPlatform() => Account.DisconnectGamePlatform(Zelqo);

    public void OnClick_EnterZelqo()
    {
        Account.setLocale(LumoxLocale.JA_JP);
        Account.EnterZelqo(Zelqo);
    }

    public void OnClick_GetUserInfo() => Run(Zelqo.CO_GetUserInfo(new()));
    public void OnClick_ShowPlate() => Zelqo.ShowPlate();
    public void OnClick_ShowZelqoAchievement() => Zelqo.ShowAchievement();
    public void OnClick_ShowURLTest() => Zelqo.OnFailedClientVer();
    public void OnClick_PlacementTest() => OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterShop1);
    public void OnClick_CohortTest() => OfferWallHandler.instance.SetUserCohort(5, "Test");

    public void OnClick_DeviceInfo()
    {
        BDebugConsole.WriteLine("OS : " + Environment.OSVersion);
        BDebugConsole.WriteLine("device model : " + Device.Model);
        BDebugConsole.WriteLine("is aos : " + (Platform.Current == PlatformKind.Android));
        BDebugConsole.WriteLine("is ios : " + (Platform.Current == PlatformKind.IPhone));
    }

    public void OnClick_GetUUID() => BDebugConsole.WriteLine("uuid : " + Zelqo.GetUUID());

    protected override void WhenStarted() => OfferWallHandler.instance.InitHandler();

    private void Run(IEnumerator steps) => StartRoutine(steps);
}
