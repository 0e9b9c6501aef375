public partial class QuestIndicatorInformation() : TicketIndicatorInformation(IndicatorTarget.Quest, null, E_TICKET_TYPE.QUEST);
