using Engine;

namespace Tests;

// Making a character, as every new player does.
public sealed partial class Walk
{
    /// <summary>Takes a realm, a free slot in it and one of its classes, without their films.</summary>
    /// <param name="place">Of the class among the realm's three.</param>
    public UI_CharacterCreate ChooseClass(E_REALM realm = E_REALM.TARSK, int place = 0)
    {
        if (Loaded.First<UI_CharacterRealm>() is var realms && realms.Exists() && realms.IsLive)
        {
            Press((realm == E_REALM.TARSK ? realms.realmVesmor : realms.realmCalidre).selectEffect.Parent!);
            Press(realms.nextButton);
        }

        var window = Await<UI_CharacterCreate>(static window => window.State == CHARACTER_CREATE_STATE.Slot);
        if (window.IsMoviePlay)
            window.OnClickMoviePlayMode();
        var element = window.m_realmInfo.m_realms[(int)realm - 1];
        Press(Row(element.m_scrollView, UserDataStorage.AccountInfo.Value.GetOrderInfoCount()));
        Press(element.m_characterButtons[place]);
        return window;
    }

    /// <summary>Goes on from a class to its looks, and from there to the question for a name.</summary>
    public UI_EnterName GoToName(UI_CharacterCreate window)
    {
        Press(window.m_characterInfo.m_btnCreate);
        Press(Await<UI_CharacterCustom>(static looks => looks.IsLive).m_Buttons.ButtonOK);
        return Await<UI_EnterName>(static question => !question.Closed);
    }

    /// <summary>Makes a character; it is on its way into the field then.</summary>
    public void MakeCharacter(string name, E_REALM realm = E_REALM.TARSK, int place = 0)
    {
        var question = GoToName(ChooseClass(realm, place));
        question.txtName.Text = name;
        Press(question.btnOk);
    }
}
