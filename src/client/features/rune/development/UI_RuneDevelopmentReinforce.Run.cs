using System.Collections;
using System.Numerics;
using Engine;

// One attempt after the other, until the player stops them, the materials or the gold run out, or the rune is full.
public sealed partial class UI_RuneDevelopmentReinforce
{
    private const float SecondsBetweenAttempts = 1;

    /// <summary>A question before an attempt is open.</summary>
    private bool m_reinforceButtonsOccupied;

    private bool m_continuousReinforcing, m_continuousReinforceStopping;

    /// <summary>The player wants to go back as soon as the attempts have stopped.</summary>
    private bool m_leavesWhenStopped;
    private Action? SavedPrevEvent;

    /// <summary>The pause between two attempts.</summary>
    private Routine? m_ContinueReinforce;

    public Button btnReinforce, btnContinuousReinforce;
    public SceneObject btnStopContinuousReinforce;

    /// <summary>With the rune and the material of one attempt.</summary>
    public XAction<InvenItemClient, InvenItemClient> OnClickReinforce { get; } = new();
    public XAction OnStartContinuousReinforce { get; } = new();
    public XAction OnStopContinuousReinforce { get; } = new();

    /// <summary>From the request until its result is seen.</summary>
    public bool IsTrying { get; private set; }

    private static UI_GameSystemTopBar TopBar => UIManager.instance.uiGameSystemTopBar;

    public void btnReinforce_Click() => AskToTry(TextEnum.MESSAGE_UI_RuneReinforceTry, Try);

    /// <summary>While attempts are running it stops them.</summary>
    public void btnContinuousReinforce_Click()
    {
        if (m_continuousReinforcing)
            SafeStopContinuousReinforce();
        else
            AskToTry(TextEnum.MESSAGE_UI_Rune_20, StartContinuousReinforce);
    }

    /// <summary>The attempt, its effect and what the owner does with it are over.</summary>
    public void OnReinforceCompleted()
    {
        if (m_continuousReinforceStopping)
            StopContinuousReinforce();
        else if (m_continuousReinforcing && m_ContinueReinforce is null)
            m_ContinueReinforce = StartRoutine(CO_ContinueReinforce());
    }

    public void OnReinforceCompletedByMaxLevel()
    {
        if (!m_continuousReinforcing)
            return;
        if (m_DataSourceMaterials.Count > 0)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_Rune_18);
        StopContinuousReinforce();
    }

    /// <summary>The attempt was refused, or got no reply.</summary>
    public void OnContinuousReinforceCancelled()
    {
        IsTrying = false;
        OnInventoryChanged();
        if (m_continuousReinforcing)
            StopContinuousReinforce();
    }

    /// <summary>At once between two attempts, else after the one that is under way.</summary>
    public void SafeStopContinuousReinforce()
    {
        if (m_ContinueReinforce is not null)
            StopContinuousReinforce();
        else
            m_continuousReinforceStopping = m_continuousReinforcing;
    }

    private void AskToTry(TextEnum question, Action then)
    {
        if (m_reinforceButtonsOccupied || !CheckLevelUpAvaiable())
            return;

        m_reinforceButtonsOccupied = true;
        var box = UI_BMessageBox.ShowOkCancel(question);
        box.OnOK = then;
        box.WhenClosed(_ => m_reinforceButtonsOccupied = false);
    }

    private bool CheckLevelUpAvaiable()
    {
        if (m_DataSource is not null && Step is null)
            UI_BMessageBox.Show(TextEnum.MESSAGE_UI_RuneDevelopmentReinforce_05);
        return Step is not null;
    }

    private void Try()
    {
        if (m_DataSource is { } rune && GetFirstMaterial() is { } material)
        {
            IsTrying = true;
            OnClickReinforce.DoEach(rune, material);
        }
        else if (m_continuousReinforcing)
        {
            StopContinuousReinforce();
        }
    }

    private void StartContinuousReinforce()
    {
        m_continuousReinforcing = true;
        var page = UIManager.instance.PageController.CurrentPage!;
        (SavedPrevEvent, page.OnPrevEvent) = (page.OnPrevEvent, BackTo);
        SetRunning(true);
        OnStartContinuousReinforce.DoEach();
        Try();
    }

    private void StopContinuousReinforce()
    {
        StopRoutine(m_ContinueReinforce);
        (m_ContinueReinforce, m_continuousReinforcing, m_continuousReinforceStopping) = (null, false, false);
        if (UIManager.instance.PageController.CurrentPage is { } page && page.OnPrevEvent == BackTo)
            page.OnPrevEvent = SavedPrevEvent;
        SetRunning(false);
        OnStopContinuousReinforce.DoEach();
        (var leaves, m_leavesWhenStopped) = (m_leavesWhenStopped, false);

        // The screen may be closing already, and the page below stays.
        if (leaves && IsLive)
            TopBar.OnClickPrevButton();
    }

    private void SetRunning(bool isRunning)
    {
        btnStopContinuousReinforce.Active = isRunning;
        SetAutoSelect(!isRunning, keepsToggles: isRunning || m_DataSourceMaterials.Count > 0);
        foreach (var rune in Store.FilterPassedItems)
            rune.isDisabled = isRunning;
        OnUpdateView.DoEach(null, null);
        UpdateView_Material();
        TopBar.SetInteractable(!isRunning);
    }

    private void UpdateButtons(bool canTry)
    {
        btnReinforce.Interactable = canTry && !m_continuousReinforcing;
        btnContinuousReinforce.Interactable = canTry || m_continuousReinforcing;
    }

    private void BackTo() => UI_BMessageBox.ShowOkCancel(TextEnum.MESSAGE_UI_Rune_19).OnOK = () =>
    {
        if (!m_continuousReinforcing)
        {
            TopBar.OnClickPrevButton();
            return;
        }
        m_leavesWhenStopped = true;
        SafeStopContinuousReinforce();
    };

    private IEnumerator CO_ContinueReinforce()
    {
        yield return Wait.Seconds(SecondsBetweenAttempts);

        m_ContinueReinforce = null;
        if (Step is not { } step || GetFirstMaterial() is null)
        {
            StopContinuousReinforce();
        }
        else if (Gold < GetDiscountCost(step.Cost))
        {
            ShopManager.instance.ShowBuyCoin();
            StopContinuousReinforce();
        }
        else
        {
            Try();
        }
    }
}
