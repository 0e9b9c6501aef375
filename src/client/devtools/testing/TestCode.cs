/*
 * Maps each button to one call on the platform or offer wall singleton, so that a step can be
 * tried alone. Calls that return a routine go through Run, which starts them on this popup; the
 * others are made directly. Device facts and the user's identifier are written to the debug
 * console.
 */
using System.Collections;
using Engine;

/// <summary>Drives the account service by hand.</summary>
public sealed class TestCode : UIPopup
{
    private static PlatformZelqo Zelqo => PlatformZelqo.instance;

    /// <summary>
    /// CO_Init returns an enumerator, whose body does not run until something steps through it.
    /// Calling it without Run would do nothing.
    /// </summary>
    public void OnClick_StartZelqo() => Run(Zelqo.CO_Init(new()));
    public void OnClick_LoginZelqo() => Zelqo.Login();
    public void OnClick_loginZelqoGuest() => Zelqo.LoginWithGuest();
    public void OnClick_TestFaceBookLogin() => Zelqo.LoginWithFaceBook();
    public void OnClick_LogoutZelqo() => Run(Zelqo.CO_Logout());
    public void OnClick_ConnectPlatform() => Zelqo.ConnectPlatform();
    public void OnClick_DisconnectPlatform() => Zelqo.DisconnectPlatform();
    public void OnClick_EnterZelqo() => Zelqo.EnterZelqo();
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

    /// <summary>
    /// Done on start, so that the handler is initialised before the placement and cohort buttons
    /// are pressed.
    /// </summary>
    protected override void WhenStarted() => OfferWallHandler.instance.InitHandler();

    private void Run(IEnumerator steps) => StartRoutine(steps);
}
