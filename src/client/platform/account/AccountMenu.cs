using Engine;

/// <summary>The account service's own menu, above all screens: what does a guest link his account with?</summary>
public sealed class AccountMenu : Component
{
    private Action<E_LOGIN_MEM_TYPE?>? answer;

    /// <param name="whenAnswered">Told the player's choice, or null when he left without one.</param>
    public static void Show(Action<E_LOGIN_MEM_TYPE?> whenAnswered)
    {
        Close();
        IntroScreens.Make<AccountMenu>(EndingBanner.NewCanvas(nameof(AccountMenu))).answer = whenAnswered;
    }

    /// <summary>Leaves the menu without a choice; false when it is not open.</summary>
    public static bool Close()
    {
        if (Loaded.First<AccountMenu>() is var menu && !menu.Exists())
            return false;

        menu.OnClick_Close();
        return true;
    }

    public void OnClick_Store() => Answer(E_LOGIN_MEM_TYPE.GOOGLE_PLUS);

    public void OnClick_Network() => Answer(E_LOGIN_MEM_TYPE.FACEBOOK);

    public void OnClick_Messenger() => Answer(E_LOGIN_MEM_TYPE.TWITTER);

    public void OnClick_Close() => Answer(null);

    private void Answer(E_LOGIN_MEM_TYPE? type)
    {
        Owner.Root.Destroy();
        answer?.Invoke(type);
        answer = null;
    }
}
