// What the escape key takes off the screen, one thing at a time. Both say whether there was any.
#pragma once

bool refuseQuestion();  // or closes what only tells something
bool closeTopWindow();  // by its close button, if the player could press that
