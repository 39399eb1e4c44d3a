"""The steps of the tutorial, and what it says."""
from writer import table


def write():
    table('cs_tutorialTable', 'TutorialTableData')
    table('cs_ScenarioDialogBoxTable', 'ScenarioDialogBoxTableData')
