/*
 * Keeps the sort type and direction of the title list and lets the player change both from a
 * drop-down. Initialize wires the three buttons. A click on an entry runs Choose, which settles
 * the direction, copies the entry's arrow and label to the header element, stores type and
 * direction, and then calls the owner back. The owner reads CurrentSortType and
 * CurrentSortDirection in that callback.
 */
using Engine;

public sealed partial class UI_TitleInfoPopup
{
    /// <summary>The menu with the two sort orders. Each keeps its direction, and choosing the active one turns it round.</summary>
    [Record]
    public sealed class SortControllers
    {
        private Action? m_OnChanged;

        /// <summary>Lies open below <see cref="m_Current"/>.</summary>
        public SceneObject m_SortButtonPanel = null!;
        public SortElement m_Current = null!, m_Grade = null!, m_Name = null!;

        public SortTypes CurrentSortType { get; private set; } = SortTypes.Order;
        public SortDirections CurrentSortDirection { get; private set; } = SortDirections.Desc;

        /// <summary>
        /// Run it once: a second call would add a second toggle, so one click would open and close
        /// the panel again.
        /// </summary>
        public void Initialize(SortDirections defaultSortDirection, Action onChanged)
        {
            m_OnChanged = onChanged;
            m_SortButtonPanel.Active = false;
            CurrentSortDirection = defaultSortDirection;
            foreach (var element in (SortElement[])[m_Current, m_Grade, m_Name])
                element.Turn(defaultSortDirection);
            m_Current.SortButton.OnClick.Add(() => m_SortButtonPanel.Active = !m_SortButtonPanel.Active);
            m_Grade.SortButton.OnClick.Add(() => Choose(m_Grade, SortTypes.Order));
            m_Name.SortButton.OnClick.Add(() => Choose(m_Name, SortTypes.Name));
        }

        /// <summary>
        /// From a start at Desc, the first click on name gives Name/Desc and the second Name/Asc.
        /// Going to grade and back finds Name/Asc again, since each element remembers its own
        /// direction.
        /// </summary>
        private void Choose(SortElement element, SortTypes type)
        {
            if (type == CurrentSortType)
                element.Turn(element.SortDirection == SortDirections.Asc ? SortDirections.Desc : SortDirections.Asc);
            m_Current.Turn(element.SortDirection);
            m_Current.SortText.Text = element.SortText.Text;
            m_SortButtonPanel.Active = false;
            (CurrentSortType, CurrentSortDirection) = (type, element.SortDirection);
            // Comes last, because the callback sorts with the two properties set just above.
            m_OnChanged?.Invoke();
        }
    }

    /// <summary>A sort order with its arrow.</summary>
    public sealed class SortElement : BComponent
    {
        public Button SortButton;
        public Image SortDirectionImage;
        public Label SortText;

        public SortDirections SortDirection { get; private set; } = SortDirections.Desc;

        public void Turn(SortDirections direction)
        {
            SortDirection = direction;
            SortDirectionImage.Sprite = UI_DropDownSort.DropItem.GetArrowImage(direction == SortDirections.Asc);
        }
    }
}
