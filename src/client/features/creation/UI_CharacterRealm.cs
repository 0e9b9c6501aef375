using Engine;

/// <summary>The choice between the two realms.</summary>
public sealed class UI_CharacterRealm : UIPopup
{
    [Record]
    public sealed class Realm
    {
        /// <summary>Shown around the realm that is picked.</summary>
        public SceneObject selectEffect;

        /// <summary>It takes no new characters.</summary>
        public SceneObject uiLimit;
        public SceneObject uiRecommend;

        public void Select(bool isSelected) => selectEffect.Active = isSelected;

        public void SetCreateInfo(UserCreateStatus status)
        {
            uiLimit.Active = status == UserCreateStatus.RESTRICTED;
            uiRecommend.Active = status == UserCreateStatus.RECOMMENDED && UI_CharacterCreate_Realm.HasRecommendReward;
        }
    }

    /// <summary>Shown as long as none is picked.</summary>
    public SceneObject effectNone;
    public Button nextButton;
    public Realm realmVesmor = new();
    public Realm realmCalidre = new();

    public void OnClickRealmVesmor() => Pick(E_REALM.TARSK, realmVesmor, realmCalidre);

    public void OnClickRealmCalidre() => Pick(E_REALM.HOLLIN, realmCalidre, realmVesmor);

    public void OnClickNext()
    {
        if (UIPage_CreateCharacter.VisibleRealmIndex < 0)
            return;

        UI_CharacterCreate_Realm.SelectRealm(UIPage_CreateCharacter.VisibleRealmIndex, () =>
        {
            Owner.Active = false;
            var window = UIManager.instance.GetLoadedUI<UI_CharacterCreate>();
            if (!window.Exists())
                return;

            window.Owner.Active = true;
            window.SetState(CHARACTER_CREATE_STATE.Slot);
            window.ShowBackButton(true);
        });
    }

    /// <summary>Back to the login.</summary>
    public void OnClickPrev()
    {
        UIPage_CreateCharacter.VisibleRealmIndex = -1;
        UserDataStorage.AccountInfo.Value.Logout();
    }

    public override bool OnDownBackButton()
    {
        OnClickPrev();
        return true;
    }

    protected override void WhenEnabled()
    {
        nextButton.Owner.Active = false;
        effectNone.Active = true;
        realmVesmor.Select(false);
        realmCalidre.Select(false);
        var statuses = UIManager.instance.CharacterCreateRealmStatus;
        realmVesmor.SetCreateInfo(statuses.GetValueOrDefault((int)E_REALM.TARSK));
        realmCalidre.SetCreateInfo(statuses.GetValueOrDefault((int)E_REALM.HOLLIN));
    }

    private void Pick(E_REALM realm, Realm picked, Realm other)
    {
        if (picked.uiLimit.Active)
            return;

        picked.Select(true);
        other.Select(false);
        nextButton.Owner.Active = true;
        effectNone.Active = false;
        UIPage_CreateCharacter.VisibleRealmIndex = (int)realm;
    }
}
